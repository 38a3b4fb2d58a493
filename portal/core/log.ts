import { state } from './table'

export interface LogEntry {
  method: string
  /** The API path without its version segment, such as "sale/list". */
  path: string
  query: Record<string, string | string[]>
  body: Record<string, unknown>
  /** The HTTP status, or 0 before the response. */
  status: number
  /** The response was an error. The HTTP status does not show this. */
  refused?: true
  /** The portal has no such endpoint. */
  unknown?: true
  /** The sender, if logged in. */
  user_id?: number
}

/** The requests to the API and for the site settings, in the order of their arrival. */
export const log = state((): LogEntry[] => [])
