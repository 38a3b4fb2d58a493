import { send, type HttpReport, type HttpTask } from '@/platform/http'
import { setting } from '@/setting'
import type { CallOptions } from './call-options'
import { ApiError, reasonOf } from './failure'
import type { Id, Params, ResponseRecord } from './types'
import { apiUrl } from './url'

export interface ApiRequest extends CallOptions {
  url: string
  method?: 'GET' | 'POST'
  data?: Params
  /** Uploads a file instead of sending `data`. */
  sendFile?(to: { url: string; header: Record<string, string> }): HttpTask
}

/** The server's codes for refusals that `attempt` handles. */
const CODES = { tokenInvalid: 4010, tokenExpired: 4011, loginNeeded: 4015, noEndpoint: 4041 }

/**
 * Callbacks into the store and the router, which this file must not import, because both import this file.
 * `connectSession` replaces these placeholders when the app starts.
 */
export const session = {
  token: (): string | undefined => undefined,
  user: (): { id?: Id; nickname?: string } | undefined => undefined,
  /** Stores a new token, and loads the user's profile with it. */
  renew: (_token: string): Promise<unknown> => Promise.reject(new ApiError('loginOver')),
  /** Logs the user out, because the server no longer accepts their login. Returns the error message for the user. */
  endLogin: (): string | undefined => undefined,
  /** Opens the login page. */
  askLogin: (): unknown => undefined,
  refetchPage: (): unknown => undefined,
  /** Opens the 404 page. */
  openNotFound: (): unknown => undefined,
}

/** A call of an API function. If the token has expired, the call sends its request again with a new token. */
interface Call {
  /** The id of the user who was logged in when the call began. */
  user?: Id
  task?: HttpTask
  givenUp?: 'left' | 'replaced' | 'loginOver'
}

/**
 * The key under which a record contains the time of its request, as a value of `performance.now()`. The key is a
 * symbol, so that copies made with `...` keep the time, but JSON and `for…in` skip it.
 */
export const REQUESTED_AT = Symbol('requestedAt')

/** The calls that are aborted when the user leaves the page. */
const leavable = new Set<Call>()
/**
 * For each group of requests, the call in flight that the group's next request will abort. For example, when the user
 * changes the filters of a list, the new request aborts the old one. By default, all requests to the same path are a
 * group.
 */
const replaceables = new Map<unknown, Call>()
/** The renewal of the login token, if one is in flight. Resolves to false if the session has ended. */
let renewal: Promise<boolean> | undefined

/**
 * Throws if another user has logged in since the call began. They must not see its data, and its request must not be
 * sent with their token.
 */
function checkUser({ user }: Call) {
  const now = session.user()?.id
  if (user && now && user !== now) throw new ApiError('loginOver')
}

function giveUp(call: Call | undefined, why: Call['givenUp']) {
  if (!call) return
  call.givenUp = why
  call.task?.abort()
}

/** Aborts the requests of the page that the user is leaving. */
export function abortRequests() {
  leavable.forEach((call) => giveUp(call, 'left'))
  leavable.clear()
}

/** Returns the HTTP header with the user's token. Other servers must not get the token. */
export function authorization(url: string): Record<string, string> {
  const token = session.token()
  return token && url.startsWith(setting.BASE_URL) ? { Authorization: `Bearer ${token}` } : {}
}

async function exchange(call: Call, url: string, options: ApiRequest): Promise<HttpReport> {
  const { method, data = {}, group = url.split('?')[0], replaceable = url.includes('&page=') } = options
  giveUp(replaceables.get(group), 'replaced')
  replaceables.delete(group)
  if (replaceable) replaceables.set(group, call)

  const header = authorization(url)
  call.task =
    options.sendFile?.({ url, header }) ?? send({ url, method, header, body: method === 'POST' ? data : undefined })
  const report = await call.task.report
  if (replaceables.get(group) === call) replaceables.delete(group)
  return report
}

type Answer = Partial<ResponseRecord<unknown>> & { errMsg?: string }

/**
 * Returns whether `value` looks like a list from which the server has removed entries. Such a list arrives as an
 * object: {"0": …, "2": …}. An object with numeric ids as keys looks the same. `tidy` turns both into arrays, so the
 * ids are lost.
 */
function isListWithGaps(value: object): boolean {
  const keys = Array.isArray(value) ? [] : Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/**
 * Prepares the data of a response for the app. Turns lists that arrive as objects into arrays. Removes fields that are
 * null, because the types of the records only allow undefined. Adds the time of the request to each record with an id.
 * Changes `value` itself, because copying a large response takes time.
 */
function tidy(value: unknown, requestedAt: number): unknown {
  if (!value || typeof value !== 'object') return value
  if (isListWithGaps(value)) return Object.values(value).map((each) => tidy(each, requestedAt))
  const fields = value as Record<string | symbol, unknown>
  if (fields.id) fields[REQUESTED_AT] = requestedAt
  for (const key in fields) {
    if (fields[key] === null && !Array.isArray(value)) delete fields[key]
    else fields[key] = tidy(fields[key], requestedAt)
  }
  return value
}

/**
 * Replaces an expired login token by a new one. The server sends the new token in the `data` of the response that
 * refuses the expired one. Resolves to whether the user is still logged in.
 */
async function renewToken(expired: string | undefined, { data }: Answer): Promise<boolean> {
  const isReplaced = session.token() !== expired
  if (!isReplaced && !renewal) {
    const token = (data as { access_token?: string } | null)?.access_token
    if (!token) return false
    // Set `renewal` before `session.renew` runs. Otherwise the requests of `session.renew` could start a second renewal.
    renewal = Promise.resolve(token)
      .then(session.renew)
      .then(
        () => true,
        // `session.renew` also loads the user's profile. If only that request gets no response, the new token is
        // still valid.
        ({ kind }: ApiError) => kind === 'unanswered',
      )
      .finally(() => (renewal = undefined))
  }
  const hasFailed = (await renewal) === false
  return !hasFailed && !!session.token()
}

async function attempt<Data>(call: Call, options: ApiRequest, isRetry = false): Promise<ResponseRecord<Data>> {
  checkUser(call)
  const url = apiUrl(options.url, options.method === 'POST' ? {} : options.data, options)
  // A request that starts while the login token is being renewed may come from `session.renew`. It must not call
  // `renewToken`, because the request and the renewal would then wait for each other.
  const mayRenew = !isRetry && !renewal
  const sentToken = session.token()
  const requestedAt = performance.now()
  const { statusCode, data: body, errMsg } = await exchange(call, url, options)

  if (call.givenUp) throw new ApiError(call.givenUp)
  checkUser(call)
  if (!statusCode) throw new ApiError('unanswered', errMsg)
  const answer: Answer = body && typeof body === 'object' ? body : {}
  const isSuccess = answer.status === 'success'
  const isForCaller = isSuccess || options.anyCode
  if (isForCaller && (statusCode === 200 || statusCode === 201))
    return tidy(answer, requestedAt) as ResponseRecord<Data>

  // Temporary failures are no refusals: a server error (5xx), too many requests (429), or a response without `status`,
  // which is not from the API but, for example, the login page of a wifi hotspot.
  const isRefusal = statusCode === 401 || (!!answer.status && !isSuccess && statusCode < 500 && statusCode !== 429)
  const failure = new ApiError(isRefusal ? 'refused' : 'unanswered', reasonOf(isSuccess ? {} : answer), answer)
  if (isForCaller) throw failure

  // If the server refuses an old token, this must not end the new session.
  const hasNewerToken = !!session.token() && session.token() !== sentToken
  switch (failure.code) {
    case CODES.tokenExpired: {
      const isLoggedIn = mayRenew && (await renewToken(sentToken, answer))
      if (call.givenUp || !isLoggedIn) throw new ApiError(call.givenUp ?? 'loginOver')
      return attempt(call, options, true)
    }
    case CODES.tokenInvalid:
      throw new ApiError('loginOver', hasNewerToken ? undefined : session.endLogin())
    case CODES.loginNeeded:
      if (!hasNewerToken) {
        session.endLogin()
        session.askLogin()
      }
      // No message, because the login page shows the reason.
      throw new ApiError('loginOver')
    case CODES.noEndpoint:
      // The 404 page replaces the visible page. Do not open it after a POST, because the user would lose their input.
      // A request with `keep` continues when the user opens another page, which the 404 page must not replace.
      // Wait until the 404 page is open, because opening a page hides all toasts, and a toast will show this error.
      if (options.method !== 'POST' && !options.keep) await session.openNotFound()
  }
  throw failure
}

/** Sends a request to the server. Rejects with an `ApiError`. */
export async function request<Data>(options: ApiRequest): Promise<ResponseRecord<Data>> {
  const call: Call = { user: session.user()?.id }
  if (!options.keep) leavable.add(call)
  try {
    return await attempt(call, options)
  } finally {
    leavable.delete(call)
  }
}
