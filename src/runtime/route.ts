import type { Component } from 'vue'

/** The route table adds its names here, so that a wrong name does not compile. */
export interface Register {}
export type RouteName = Register extends { routeName: infer Name } ? Name : string

export interface RouteMeta {
  /** The page needs a logged-in user. The three tests below count only together with it. */
  rules?: boolean
  /** The account types that may open the page. */
  group?: readonly string[]
  /** A key that the user's admin menu must hold. */
  menuKey?: string
  /** The paid levels that may open the page. */
  role?: readonly string[]
  /** A part of the site that can be switched off. */
  module?: 'ask' | 'distribution'
  set_seo?: boolean
  /** Which of two twin pages this is: for sale, or to let. */
  market?: 'sales' | 'rents'
}

export interface RouteStyle {
  navigationBarTitleText: string
  enablePullDownRefresh?: boolean
  /** The page draws its own header. */
  navigationStyle?: 'custom'
  /** The page has no title bar at all. */
  titleNView?: false
  bounce?: 'none'
}

/** Whether the frame draws the page's title bar. */
export const hasTitleBar = (style: RouteStyle) => style.titleNView !== false && style.navigationStyle !== 'custom'

export interface RouteRecord {
  name: RouteName
  path: string
  /** The page's public path, where it differs from `path`. */
  aliasPath?: string
  meta: RouteMeta
  style: RouteStyle
  component: Component
}

/** What an address cannot say: a page takes it from `Given`, or from a record that it has loaded. */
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

/** All that an address does say, for what is no more than words to search by or to pass on. */
export const rawQuery = (query: Query) => query as Partial<Record<string, string>>

/**
 * What a page hands to the one that it opens. It travels beside the address: that can come from a stranger, who must not
 * choose what a page says, fills in, sends or pays.
 */
export interface Given {
  /** In place of the route's title. */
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

/** Where to go: a path, which may bring a query text, or a route name. */
export type Location = string | ({ name: RouteName } & Handed) | ({ path: string } & Handed)

/** The address of a route, with its query encoded. */
export function addressOf(path: string, query: Query): string {
  const given = Object.entries(rawQuery(query)).flatMap(([key, value]) => (value === undefined ? [] : [[key, value]]))
  const search = new URLSearchParams(given).toString()
  return search ? `${path}?${search}` : path
}

/** The path of an address, without what makes no difference: case, and a slash at either end. */
const plainPath = (path: string) => path.toLowerCase().replace(/^\/|\/$|\/?[?#].*/gs, '')

function queryOf(path: string, more: QueryInput | Query): Query {
  const written = new URLSearchParams(/^[^#?]*\?([^#]*)/.exec(path)?.[1])
  const added = Object.entries(more).filter(([, value]) => value !== undefined)
  return Object.fromEntries([...written, ...added.map(([key, value]) => [key, String(value ?? '')])])
}

/** A copy that can stand in the browser's history, which takes no reactive record. */
const storable = (given: Given): Given => JSON.parse(JSON.stringify(given))

/** Gives the function that turns a location into one of these routes. */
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
