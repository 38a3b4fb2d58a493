import type { Component } from 'vue'

/** The route table adds its names here, so that a wrong route name does not compile. */
export interface Register {}
export type RouteName = Register extends { routeName: infer Name } ? Name : string

export interface RouteMeta {
  /** The page needs a login. `group`, `menuKey` and `role` only apply together with it. */
  rules?: boolean
  /** The account types that may open the page. */
  group?: readonly string[]
  /** A key that the user's admin menu must contain. */
  menuKey?: string
  /** The paid levels that may open the page. */
  role?: readonly string[]
  /** A part of the site that can be switched off. */
  module?: 'ask' | 'distribution'
  set_seo?: boolean
  /** For pages that exist twice, for sale and to let: which one this is. */
  market?: 'sales' | 'rents'
}

export interface RouteStyle {
  navigationBarTitleText: string
  enablePullDownRefresh?: boolean
  /** The page renders its own header. */
  navigationStyle?: 'custom'
  /** The page has no title bar at all. */
  titleNView?: false
  bounce?: 'none'
}

/** Whether the page frame renders the title bar. */
export const hasTitleBar = (style: RouteStyle) => style.titleNView !== false && style.navigationStyle !== 'custom'

export interface RouteRecord {
  name: RouteName
  path: string
  /** The public path, if it differs from `path`. */
  aliasPath?: string
  meta: RouteMeta
  style: RouteStyle
  component: Component
}

/**
 * Query keys that the app never reads from a URL, because anybody can write one. These values come from `Given` or from
 * a loaded record.
 */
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
 * Returns the query as plain strings, with the keys that `Query` blocks. Only for search terms, or to pass the query
 * on.
 */
export const rawQuery = (query: Query) => query as Partial<Record<string, string>>

/**
 * Data that a page passes to the page that it opens. It is not part of the URL, because a stranger can write a URL, and
 * must not choose what a page shows, fills in, sends or pays.
 */
export interface Given {
  /** Replaces the route's title. */
  title?: string
  values?: GivenValues
}

/** The first values of the page's form, by field. The fields named here are read by other pages too. */
export interface GivenValues {
  [field: string]: unknown
  /** Names the record that the page is about. */
  title?: string
  /** The page that opens after a login or a payment. */
  next?: PageRoute
  /** Why the user's last application was refused. */
  refusal?: string
  /** The number of the account that an outside login belongs to. */
  phone?: string
}

/** A route as a page sees it. */
export interface PageRoute extends RouteRecord {
  query: Query
  given: Given
}

interface Handed {
  query?: QueryInput | Query
  given?: Given
}

/** The target of a navigation: a path with an optional query string, or a route name. */
export type Location = string | ({ name: RouteName } & Handed) | ({ path: string } & Handed)

/** Returns the URL of a path with its encoded query. */
export function addressOf(path: string, query: Query): string {
  const given = Object.entries(rawQuery(query)).flatMap(([key, value]) => (value === undefined ? [] : [[key, value]]))
  const search = new URLSearchParams(given).toString()
  return search ? `${path}?${search}` : path
}

/** Normalises a path: lower case, without query and outer slashes. */
const plainPath = (path: string) => path.toLowerCase().replace(/^\/|\/$|\/?[?#].*/gs, '')

function queryOf(path: string, more: QueryInput | Query): Query {
  const written = new URLSearchParams(/^[^#?]*\?([^#]*)/.exec(path)?.[1])
  const added = Object.entries(more).filter(([, value]) => value !== undefined)
  return Object.fromEntries([...written, ...added.map(([key, value]) => [key, String(value ?? '')])])
}

/** Returns a plain copy, because the browser's history cannot store reactive objects. */
const storable = (given: Given): Given => JSON.parse(JSON.stringify(given))

/** Returns a function that finds the route of a location. */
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
