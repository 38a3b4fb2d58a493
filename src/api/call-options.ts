/**
 * Options of a request. The definition of an endpoint sets them for all requests to its path. This includes requests by
 * forms, which only know the path. A single call can override them.
 */
export interface CallOptions {
  /**
   * The API version in the URL, such as "v2" in "/api/v2/order/list". An empty string leaves the version out. The
   * default is `setting.version`.
   */
  version?: 'v2' | ''
  /**
   * The request continues when the user opens another page. By default, navigation aborts the request. Always set for a
   * POST that blocks the user.
   */
  keep?: boolean
  /**
   * The user can continue to use the app while this POST is in flight. By default, a POST blocks taps and navigation.
   */
  background?: boolean
  /** For payments: the user cannot stop waiting for the response, because they might then pay a second time. */
  binding?: boolean
  /**
   * The promise also resolves if the server refuses the request, so that the caller can handle the refusal. By default,
   * the promise rejects.
   */
  anyCode?: boolean
  /**
   * The next request in the same `lane` aborts this request if it is still in flight. The default is true for requests
   * with a page number, such as those of a list.
   */
  replaceable?: boolean
  /**
   * Requests with the same `lane` form a group: a new request aborts an older one that is `replaceable`. By default,
   * all requests to the same path form a group.
   */
  lane?: unknown
}

const rows = new Map<string, CallOptions>()

export const callOptionsOf = (path: string): CallOptions => rows.get(path) ?? {}

export function setCallOptions(path: string, options?: CallOptions) {
  if (options) rows.set(path, { ...callOptionsOf(path), ...options })
}
