import type { User } from '../city/users'
import type { Db } from './table'

/** The request that a handler gets. */
export interface Context extends Db {
  request: Request
  url: URL
  /** The query. The values of "key[]" are in "key", joined by ",". */
  query: Record<string, string | undefined>
  /** The JSON body, or the parts of a form; a file part is a `File`. */
  body: Record<string, unknown>
  /** The logged-in user, if any. */
  user: User | undefined
  /** Returns the logged-in user. Refuses the request without a login. */
  me(): User
}

/** Returns the response's data, a `reply(…)` or its own `Response`, or calls `refuse(…)`. */
export type Handler = (context: Context) => unknown

/**
 * Handlers by method and path. "GET sale/list" is an API path without its version; paths with "admin/" need a login.
 * "GET /uploads/*" is a path outside the API, whose responses have no envelope.
 */
export type Endpoints = Record<`${'GET' | 'POST'} ${string}`, Handler>

/** Returns the query as sent. "key[]" becomes a list in "key". */
export function readQuery({ searchParams }: URL): Record<string, string | string[]> {
  return Object.fromEntries(
    [...searchParams].map(([key, value]) =>
      key.endsWith('[]') ? [key.slice(0, -2), searchParams.getAll(key)] : [key, value],
    ),
  )
}

/** Reads the body. An invalid one counts as empty, so that the endpoint reports the missing fields. */
export async function readBody(request: Request): Promise<Record<string, unknown>> {
  if (!request.body) return {}
  try {
    if (request.headers.get('content-type')?.startsWith('multipart/')) {
      return Object.fromEntries(await request.formData())
    }
    return { ...(await request.json()) }
  } catch {
    return {}
  }
}
