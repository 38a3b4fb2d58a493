import type { User } from '../city/users'
import type { Db } from './table'

/** One request, as an endpoint sees it. */
export interface Context extends Db {
  request: Request
  url: URL
  /** The query. The items of "key[]" stand under "key", joined by ",". */
  query: Record<string, string | undefined>
  /** The JSON body, or the parts of a form; a file part is a `File`. */
  body: Record<string, unknown>
  /** Who sent the request; nobody for a visitor. */
  user: User | undefined
  /** Who sent the request; a visitor is refused. */
  me(): User
}

/** Returns the answer's data, a `reply(…)` or a `Response` of its own; or calls `refuse(…)`. */
export type Handler = (context: Context) => unknown

/**
 * Handlers by method and path. "GET sale/list" is an API path, without its version segment; one under "admin/" needs
 * a login. "GET /uploads/*" is an address beside the API and answers without the envelope.
 */
export type Endpoints = Record<`${'GET' | 'POST'} ${string}`, Handler>

/** The query as it was sent: "key[]" gives a list under "key". */
export function readQuery({ searchParams }: URL): Record<string, string | string[]> {
  return Object.fromEntries(
    [...searchParams].map(([key, value]) =>
      key.endsWith('[]') ? [key.slice(0, -2), searchParams.getAll(key)] : [key, value],
    ),
  )
}

/** A body that cannot be read counts as empty, so that the endpoint names the missing fields. */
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
