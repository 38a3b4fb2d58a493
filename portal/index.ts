/**
 * The demo portal: a function from `Request` to `Response`. A folder may only import from those below it in this list.
 *
 *   endpoints/  the handlers by path: a folder per area, a file per feature; shared/ has code for several features
 *   spaces/     the push spaces, with their adverts and cards
 *   answers/    converts stored rows for responses, with titles and related records
 *   office/     records that only the staff or their owners see: leads, clients, reviews, orders
 *   city/       public records: people, projects, listings, articles; cases.ts has the id of a record for every state
 *   settings/   the settings of the site's owner: switches, menus, option sets, the city's districts and metro
 *   pictures/   the drawings, each generated from its number
 *   core/       tables, paging, validation, faults and the log, and also sessions, which need the city's users
 *
 * server.ts serves it on a port, together with the built app.
 */
import { dispatcher } from './core/dispatch'
import * as features from './endpoints'

export type Portal = (request: Request) => Promise<Response>

const dispatch = dispatcher(Object.values(features))

/** Whether the portal handles a URL path, and not the app. In frames it also serves the mobile site. */
export const handles = (pathname: string, framed = false) =>
  (framed && pathname === '/house/pano/detail') ||
  /^\/(?:(?:api|chat|demo|pictures|uploads|storage|staticimage|tiles|static\/(?:images|emoji))\/|system_setting\.json$)/.test(
    pathname,
  )

/** Creates a portal with its own data. If a fault closes the connection, the result is `Response.error()`. */
export function createPortal(): Portal {
  const db = { memory: new Map() }

  return (request) => dispatch(db, request)
}
