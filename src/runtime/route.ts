import type { Component } from 'vue'

/** `router/routes.ts` adds `routeName` to this interface, because this file must not import the table of routes. */
export interface Register {}
export type RouteName = Register['routeName']

export interface RouteMeta {
  /** Only logged-in users can open the page. Must be true if you set `group`, `menuKey` or `role`. */
  rules?: boolean
  /**
   * The account types whose users may open the page, for example "agent". By default, users of any type may open it.
   */
  group?: readonly string[]
  /** Only users whose menu from the server contains this key, such as "applyCollectList", can open the page. */
  menuKey?: string
  /** The paid membership levels whose users may open the page. By default, no paid membership is needed. */
  role?: readonly string[]
  /**
   * The part of the site to which the page belongs. Nobody can open the page if the site has switched off this part.
   */
  module?: 'ask' | 'distribution'
  set_seo?: boolean
  /** Only for pages that exist in two versions: whether this page is about properties for sale or to let. */
  market?: 'sales' | 'rents'
  /** Whether the page's form belongs to the record whose `id` is in the URL. */
  recordForm?: boolean
}

export interface RouteStyle {
  navigationBarTitleText: string
  enablePullDownRefresh?: boolean
  /** The page renders its own header instead of the title bar. */
  navigationStyle?: 'custom'
  /** False for a page without any header, such as the guide that opens at the first start. */
  titleNView?: false
  bounce?: 'none'
}

/** Returns whether a page with this style has the app's standard title bar. */
export const hasTitleBar = (style: RouteStyle) => style.titleNView !== false && style.navigationStyle !== 'custom'

export interface RouteRecord {
  name: RouteName
  path: string
  /** The path in the address bar and in share links, if it differs from `path`. For the home page it is "/". */
  aliasPath?: string
  meta: RouteMeta
  style: RouteStyle
  component: Component
}

/** Pages must not read these query parameters, because anybody can write a link with invented values. */
type UntrustedKey =
  | 'title'
  | 'titles'
  | 'phone'
  | 'vercode'
  | 'vcode'
  | 'password'
  | 'value'
  | 'money'
  | 'order_price'
  | 'balance'
  | 'uid'
  | 'oauth_id'
declare const comesFromGiven: unique symbol

export type Query = Partial<Record<string, string>> & { [Key in UntrustedKey]?: typeof comesFromGiven }
export type QueryInput = Record<string, string | number | boolean | null | undefined> & {
  [Key in UntrustedKey]?: never
}

/**
 * Returns all parameters of a query, even those that `Query` hides, such as `title`. Anybody can write a link with a
 * false title, so only use this function where a false value does no harm.
 */
export const rawQuery = (query: Query) => query as Partial<Record<string, string>>

/**
 * Data that a page passes to the next page. The data is not part of the URL, because anybody can write a link, and
 * could then decide what the page shows, sends or pays.
 */
export interface Given {
  /** The page's title, in place of the default title from the route table. */
  title?: string
  values?: GivenValues
}

/** Values for the next page, for example to fill in the fields of its form. */
export interface GivenValues {
  [field: string]: unknown
  /** The name of the record that the page is about. Does not change the title bar. */
  title?: string
  /** The page to open after the user has logged in, paid or agreed to the privacy terms. */
  next?: PageRoute
  /** Why the site has rejected the user's document, such as an identity card. Shown with the form to send it again. */
  refusal?: string
  /** Whether the portal has provided the panorama to open, and not a user. */
  isByPortal?: boolean
  /** Set after a login through WeChat or Apple: the phone number that the server already knows for this user. */
  phone?: string
}

/** The route of an open page: its row in the route table, its query, and the data that the previous page has passed. */
export interface PageRoute extends RouteRecord {
  query: Query
  given: Given
}

interface Handed {
  query?: QueryInput | Query
  given?: Given
}

/** The target of a navigation: a path such as "/sale/detail?id=5", or an object with a route name or a path. */
export type Location = string | ({ name: RouteName } & Handed) | ({ path: string } & Handed)

/** Joins a path and a query into a URL such as "/sale/detail?id=5". */
export function addressOf(path: string, query: Query): string {
  const given = Object.entries(rawQuery(query)).flatMap(([key, value]) => (value === undefined ? [] : [[key, value]]))
  const search = new URLSearchParams(given).toString()
  return search ? `${path}?${search}` : path
}

/**
 * Normalises a path so that it can be compared: in lower case, without the query, and without a slash at either end.
 */
const plainPath = (path: string) => path.toLowerCase().replace(/^\/|\/$|\/?[?#].*/gs, '')

function queryOf(path: string, more: QueryInput | Query): Query {
  const written = new URLSearchParams(/^[^#?]*\?([^#]*)/.exec(path)?.[1])
  const added = Object.entries(more).filter(([, value]) => value !== undefined)
  return Object.fromEntries([...written, ...added.map(([key, value]) => [key, String(value ?? '')])])
}

/** Returns a copy of the data without reactive objects, because the browser's history cannot store them. */
const storable = (given: Given): Given => JSON.parse(JSON.stringify(given))

/** Returns a function that finds the route of a location. That function returns undefined for an unknown location. */
export function routeFinder(records: readonly RouteRecord[]) {
  const byName = new Map(records.map((record) => [record.name, record]))
  const byPath = new Map(records.map((record) => [plainPath(record.path), record]))
  for (const record of records) if (record.aliasPath) byPath.set(plainPath(record.aliasPath), record)

  return (location: Location): PageRoute | undefined => {
    const named: { name?: RouteName; path?: string } & Handed =
      typeof location === 'string' ? { path: location } : location
    const { name, path = '', query = {}, given = {} } = named
    const record = name ? byName.get(name) : byPath.get(plainPath(path))
    return record && { ...record, query: queryOf(name ? '' : path, query), given: storable(given) }
  }
}
