/**
 * The demo portal: one function from `Request` to `Response`. Imports run one way, from the top of this list down.
 *
 *   endpoints/  what is answered on which path: a folder an area, a file a feature; shared/ serves several of them
 *   spaces/     the push spaces: which adverts and cards each of them holds
 *   answers/    a stored row as an answer shows it, with its titles and relations
 *   office/     what people hand in or buy, and only staff or they themselves see: leads, clients, reviews, orders
 *   city/       what everybody sees: people, projects, listings, articles; cases.ts names a row for every state
 *   settings/   what the site's owner has set: switches, menus, option sets, the city's districts and metro
 *   pictures/   the drawings, each made from its number
 *   core/       tables, paging, validation, faults and the log; and sessions, for which it knows the city's users
 *
 * server.ts puts it on a port, beside the built app.
 */
import { dispatcher } from './core/dispatch'
import * as features from './endpoints'

export type Portal = (request: Request) => Promise<Response>

const dispatch = dispatcher(Object.values(features))

/** Whether an address is the portal's and not the app's. In a frame the portal also plays the mobile site. */
export const handles = (pathname: string, framed = false) =>
  (framed && pathname === '/house/pano/detail') ||
  /^\/(?:(?:api|chat|demo|pictures|uploads|storage|staticimage|tiles|static\/(?:images|emoji))\/|system_setting\.json$)/.test(
    pathname,
  )

/** A portal with a memory of its own. It answers `Response.error()` where it was told to give no answer. */
export function createPortal(): Portal {
  const db = { memory: new Map() }

  return (request) => dispatch(db, request)
}
