/**
 * Options of a request. They are usually set where the app defines the endpoint, and then apply to all requests to that
 * endpoint. This includes the POSTs of forms, which cannot set options themselves because they only know the path. A
 * single call can override the options.
 */
export interface CallOptions {
  /**
   * The API version in the URL, such as "v2" in "/api/v2/order/list". An empty string leaves the version out. The
   * default is `setting.version`.
   */
  version?: 'v2' | ''
  /**
   * The request continues when the user opens another page. By default, opening a page aborts a GET request, and also a
   * POST with the option `background`. Any other POST always continues.
   */
  keep?: boolean
  /**
   * The user can continue to use the app while this POST is in flight. By default, a POST blocks taps and navigation.
   */
  background?: boolean
  /**
   * The user cannot stop waiting for the response to this POST. Only set for payments, because a user who stops waiting
   * might pay a second time. During other POSTs, the user can tap a button to stop waiting.
   */
  binding?: boolean
  /**
   * The promise also resolves if the server refuses the request, so that the caller can handle the refusal. By default,
   * the promise rejects.
   */
  anyCode?: boolean
  /**
   * The request is aborted when the app sends a newer request of the same group (see `lane`). The default is true for
   * requests with a page number, such as those of a list.
   */
  replaceable?: boolean
  /**
   * The name of the group to which the request belongs. A new request aborts an older one of its group, if that one is
   * `replaceable`. By default, all requests to the same path form a group.
   */
  lane?: unknown
}

const rows = new Map<string, CallOptions>()

export const callOptionsOf = (path: string): CallOptions => rows.get(path) ?? {}

export function setCallOptions(path: string, options?: CallOptions) {
  if (options) rows.set(path, { ...callOptionsOf(path), ...options })
}
