/**
 * Options of a request. Those of an endpoint's definition apply to every request to its path, also from forms, which
 * only know the path. A single call can add others.
 */
export interface CallOptions {
  /** The version segment of the URL, if it differs from the build's; '' for none. */
  version?: 'v2' | ''
  /** Navigation does not abort the request. Always set for a POST that blocks the user. */
  keep?: boolean
  /** This POST does not block the user. */
  background?: boolean
  /** The user cannot stop waiting for this POST, because they might pay twice. */
  binding?: boolean
  /** Resolves for every response, also for a refusal. */
  anyCode?: boolean
  /** The next request in the same lane aborts this one. Always set for paged lists. */
  replaceable?: boolean
  /** The request's path by default. */
  lane?: unknown
}

const rows = new Map<string, CallOptions>()

export const callOptionsOf = (path: string): CallOptions => rows.get(path) ?? {}

export function setCallOptions(path: string, options?: CallOptions) {
  if (options) rows.set(path, { ...callOptionsOf(path), ...options })
}
