import { state } from './table'

export interface LogEntry {
  method: string
  /** The API path without its version segment, such as "sale/list". */
  path: string
  query: Record<string, string | string[]>
  body: Record<string, unknown>
  /** The HTTP status; 0 while there is no answer. */
  status: number
  /** The answer was an error, which the HTTP status does not tell. */
  refused?: true
  /** The portal has no such endpoint. */
  unknown?: true
  /** Who sent it, when they were logged in. */
  user_id?: number
}

/** The requests to the API and for the site settings, in the order of their arrival. */
export const log = state((): LogEntry[] => [])
