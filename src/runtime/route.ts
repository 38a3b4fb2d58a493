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

export type Query = Partial<Record<string, string>>
export type QueryInput = Record<string, string | number | boolean | null | undefined>

/** A route as a page sees it. */
export interface PageRoute extends RouteRecord {
  query: Query
}

/** Where to go: a path with its query text, or a path or route name with a query. */
export type Location = string | { name: RouteName; query?: QueryInput } | { path: string; query?: QueryInput }

/** The address of a route, with its query encoded. */
export function addressOf(path: string, query: Query): string {
  const search = new URLSearchParams(query as Record<string, string>).toString()
  return search ? `${path}?${search}` : path
}
