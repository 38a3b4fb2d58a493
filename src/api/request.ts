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
  /** Uploads a file. If this function is set, the request calls it instead of sending `data`. */
  sendFile?(to: { url: string; header: Record<string, string> }): HttpTask
}

/** The server's codes for refusals that this file handles itself, for example by renewing the token. */
const CODES = { tokenInvalid: 4010, tokenExpired: 4011, loginNeeded: 4015, noEndpoint: 4041 }

/**
 * Callbacks into the store and the router. Both import this file, so this file must not import them. `connectSession`
 * sets the callbacks when the app starts.
 */
export const session = {
  token: (): string | undefined => undefined,
  user: (): { id?: Id; nickname?: string } | undefined => undefined,
  renew: (_token: string): Promise<unknown> => Promise.reject(new ApiError('loginOver')),
  /**
   * Called when the server rejects the user's token, or when it asks for a login (`isNeeded`). When the app starts,
   * `connectSession` replaces this placeholder with a function that logs the user out. If `isNeeded` is true, that
   * function also opens the login page. It returns the error message to show, if any.
   */
  endLogin: (_isNeeded: boolean): string | undefined => undefined,
  /**
   * Called when the server refuses a POST. When the app starts, `connectSession` replaces this placeholder with a
   * function that refetches the data of the visible page, because that data is probably stale.
   */
  onRefused: (): unknown => undefined,
  /**
   * Called when the server does not know the requested path. When the app starts, `connectSession` replaces this
   * placeholder with a function that opens the 404 page.
   */
  onUnknownEndpoint: (): unknown => undefined,
}

/**
 * A call of an API function, such as `api.getSaleList()`. If the token has expired, the call sends its request a second
 * time, with a new token.
 */
interface Call {
  /** The id of the user who was logged in when the API function was called. */
  user?: Id
  task?: HttpTask
  givenUp?: 'left' | 'replaced' | 'loginOver'
}

/**
 * The key under which each record from the server keeps the time of its request, a value of `performance.now()`. The
 * key is a symbol, so that copies made with `...` keep the time, but JSON and `for…in` skip it.
 */
export const ASKED = Symbol('asked')

/** The API calls that will be aborted when the user leaves the page. */
const leavable = new Set<Call>()
/**
 * The API calls in flight that will be aborted when the app sends a newer request of the same group. The map's keys are
 * the groups (see `lane` in `CallOptions`).
 */
const replaceables = new Map<unknown, Call>()
let renewal: Promise<unknown> | undefined

/**
 * Throws if another user has logged in since the API function was called. Otherwise the new user could get the previous
 * user's data, or the previous user's request could be sent with the new user's token.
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

/** Aborts the requests of the page that the user is leaving, including requests that wait for a new token. */
export function abortRequests() {
  leavable.forEach((call) => giveUp(call, 'left'))
  leavable.clear()
}

/**
 * Returns the HTTP header with the user's token. Returns no header for URLs of other servers, because they must not get
 * the token.
 */
export function authorization(url: string): Record<string, string> {
  const token = session.token()
  return token && url.startsWith(setting.BASE_URL) ? { Authorization: `Bearer ${token}` } : {}
}

async function exchange(call: Call, url: string, options: ApiRequest): Promise<HttpReport> {
  const { method, data = {}, lane = url.split('?')[0], replaceable = url.includes('&page=') } = options
  giveUp(replaceables.get(lane), 'replaced')
  replaceables.delete(lane)
  if (replaceable) replaceables.set(lane, call)

  const header = authorization(url)
  call.task =
    options.sendFile?.({ url, header }) ?? send({ url, method, header, body: method === 'POST' ? data : undefined })
  const report = await call.task.report
  if (replaceables.get(lane) === call) replaceables.delete(lane)
  return report
}

type Answer = Partial<ResponseRecord<unknown>> & { errMsg?: string }

/**
 * Returns whether an object is really a list with missing entries, which the server sends as {"0": …, "2": …}. Every
 * object that only has numeric keys counts as such a list, because the two look the same. `tidy` drops the keys, so
 * the app must not need them. For example, it only uses the values of an object that contains the floors of a building.
 */
function isListWithGaps(value: object): boolean {
  const keys = Array.isArray(value) ? [] : Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/**
 * Cleans up the data of a response: turns lists that arrive as objects into arrays, and removes fields that are null,
 * because default values only replace undefined, and `?:` in the types of the records does not allow null. Stores
 * `asked`, the time of the request, in each record. Changes `value` itself, because copying a large response
 * takes time.
 */
function tidy(value: unknown, asked: number): unknown {
  if (!value || typeof value !== 'object') return value
  if (isListWithGaps(value)) return Object.values(value).map((each) => tidy(each, asked))
  const fields = value as Record<string | symbol, unknown>
  if (fields.id) fields[ASKED] = asked
  for (const key in fields) {
    if (fields[key] === null && !Array.isArray(value)) delete fields[key]
    else fields[key] = tidy(fields[key], asked)
  }
  return value
}

function renewToken(answer: Answer) {
  const token = (answer.data as { access_token?: string } | null)?.access_token
  if (!token) throw new ApiError('loginOver')
  // All requests share one renewal of the login token: `renewal`. Start it in `then`, not at once. The requests that
  // `session.renew` sends would otherwise find `renewal` empty, and could start a second one.
  return (renewal ??= Promise.resolve(token)
    .then(session.renew)
    .finally(() => (renewal = undefined)))
}

async function attempt<Data>(call: Call, options: ApiRequest, repeated = false): Promise<ResponseRecord<Data>> {
  checkUser(call)
  const url = apiUrl(options.url, options.method === 'POST' ? {} : options.data, options)
  // Renew the token at most once for each API call. Do not renew it during another renewal, because this request may be
  // part of that renewal.
  const mayRenew = !repeated && !renewal
  const sentToken = session.token()
  const asked = performance.now()
  const { statusCode, data: body, errMsg } = await exchange(call, url, options)
  // The token may have changed while the request was in flight. If the server refuses the old token, this must not end
  // the new session.
  const loginChanged = session.token() !== sentToken
  const hasNewerToken = loginChanged && !!session.token()

  if (call.givenUp) throw new ApiError(call.givenUp)
  checkUser(call)
  if (!statusCode) throw new ApiError('unanswered', errMsg)
  const answer: Answer = body && typeof body === 'object' ? body : {}
  const isSuccess = answer.status === 'success'
  const isForCaller = isSuccess || options.anyCode
  if (isForCaller && (statusCode === 200 || statusCode === 201)) return tidy(answer, asked) as ResponseRecord<Data>

  // If the API itself has refused the request, the request had no effect. After any other failure, for example a server
  // error or a response from a wifi hotspot instead of the API, the request may have taken effect.
  const isRefusal = statusCode === 401 || (!!answer.status && !isSuccess && statusCode < 500 && statusCode !== 429)
  const failure = new ApiError(isRefusal ? 'refused' : 'unanswered', reasonOf(isSuccess ? {} : answer), answer)
  if (isForCaller) throw failure

  switch (failure.code) {
    case CODES.tokenExpired:
      if (!mayRenew || (loginChanged && !hasNewerToken)) throw new ApiError('loginOver')
      await (hasNewerToken ? renewal : renewToken(answer))?.catch(({ kind }: ApiError) => {
        // The app has got a new login token, but could not load the user's profile with it. If only the connection has
        // failed ('unanswered'), the token may be valid, so the request that needed it is sent again. Give that request
        // up after any other error, or if the user has logged out, so that there is no token any more.
        if (kind !== 'unanswered' || !session.token()) call.givenUp ??= 'loginOver'
      })
      if (call.givenUp) throw new ApiError(call.givenUp)
      return attempt(call, options, true)
    case CODES.tokenInvalid:
    case CODES.loginNeeded:
      throw new ApiError('loginOver', hasNewerToken ? undefined : session.endLogin(failure.code === CODES.loginNeeded))
    case CODES.noEndpoint:
      // The server does not know the requested path, so `onUnknownEndpoint` opens the 404 page. Wait until it is open,
      // because opening a page hides any toast, and the caller then shows the error message in a toast.
      // In two cases, the 404 page does not open: after a POST, because the user would lose their input, and after a
      // request with the option `keep`, because the user may have left the page that sent it.
      if (options.method !== 'POST' && !options.keep) await session.onUnknownEndpoint()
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
