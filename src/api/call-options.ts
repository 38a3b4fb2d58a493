/** Options of a request. They are set for all requests to the same path, but a single call can override them. */
export interface CallOptions {
  /** The API version in the URL, or an empty string for none. The default is `setting.version`. */
  version?: 'v2' | ''
  /** The request continues when the user opens another page, instead of being aborted. */
  keep?: boolean
  /** The user can continue to use the app while this POST is in flight. They get no warning if its response is lost. */
  background?: boolean
  /** The user cannot stop waiting for this POST. Set for payments, because the user could otherwise pay twice. */
  binding?: boolean
  /**
   * The request must not be repeated, for example because it sends an SMS. True by default for POSTs. Other requests are
   * sent again if they fail while the user looks at another app.
   */
  once?: boolean
  /** The promise also resolves if the server refuses the request, so that the caller can handle the refusal. */
  anyCode?: boolean
  /**
   * The next request to the same path aborts this one, for example when the user changes a list's filter. True by
   * default for requests with a page number, because these load lists.
   */
  replaceable?: boolean
  /** Only a request with the same `group` can abort a `replaceable` request. The default group is the path. */
  group?: unknown
}

const optionsByPath = new Map<string, CallOptions>()

export const callOptionsOf = (path: string): CallOptions => optionsByPath.get(path) ?? {}

export function setCallOptions(path: string, options?: CallOptions) {
  if (options) optionsByPath.set(path, { ...callOptionsOf(path), ...options })
}
