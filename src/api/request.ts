import { send, type HttpReport, type HttpTask } from '@/platform/http'
import { router } from '@/runtime'
import { setting } from '@/setting'
import type { CallOptions } from './call-options'
import { ApiError, reasonOf, type FailureAnswer } from './failure'
import type { Id, Params, ResponseRecord } from './types'
import { apiUrl } from './url'

export interface ApiRequest extends CallOptions {
  url: string
  method?: 'GET' | 'POST'
  data?: Params
  /** Uploads a file instead of sending `data`. */
  sendFile?(to: { url: string; header: Record<string, string> }): HttpTask
}

/** The server's codes for refusals that need more than an error message, for example the login page. */
const CODES = { tokenInvalid: 4010, tokenExpired: 4011, loginNeeded: 4015, noEndpoint: 4041 }

/** Placeholders, which `connectSession` replaces with callbacks. Importing the store here would be circular. */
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
}

/** A call of an API function. If the token has expired, the call sends its request again with a new token. */
interface Call {
  /** The id of the user who was logged in when the call began. */
  user?: Id
  task?: HttpTask
  givenUp?: 'left' | 'replaced' | 'loginOver'
}

/** The key under which each received record contains the time of the request. JSON and `for…in` skip symbols. */
export const REQUESTED_AT = Symbol('requestedAt')

/** The calls that are aborted when the user leaves the page. */
const leavable = new Set<Call>()
/** The newest `replaceable` request of each group (see `CallOptions`). The next one of the same group aborts it. */
const replaceableByGroup = new Map<unknown, Call>()
/** The renewal of the login token, if one is in flight. Resolves to false if the session has ended. */
let renewal: Promise<boolean> | undefined

/**
 * Throws if another user has logged in since the call began. The new user must not see the previous user's data, and
 * the previous user's request must not be sent with the new user's token.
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
  const { method, once, data = {}, group = url.split('?')[0], replaceable = url.includes('&page=') } = options
  giveUp(replaceableByGroup.get(group), 'replaced')
  replaceableByGroup.delete(group)
  if (replaceable) replaceableByGroup.set(group, call)

  const header = authorization(url)
  call.task =
    options.sendFile?.({ url, header }) ??
    send({ url, method, header, once, body: method === 'POST' ? data : undefined })
  const report = await call.task.report
  if (replaceableByGroup.get(group) === call) replaceableByGroup.delete(group)
  return report
}

function hasNumericKeys(value: object): boolean {
  const keys = Array.isArray(value) ? [] : Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/** Values that mean that a field is not set. Older servers send the texts instead of empty dates. */
const UNSET = new Set<unknown>([null, '0000-00-00', '0000-00-00 00:00:00', '-0001-11-30', '-0001-11-30 00:00:00'])

/**
 * Removes fields that are not set, converts objects with numeric keys to arrays, and adds the time of the request to
 * each record. Changes the records themselves, because copying a large response takes time.
 */
export function tidy(value: unknown, requestedAt: number): unknown {
  if (!value || typeof value !== 'object') return value
  // If the server has removed an entry from a list, it sends the list as an object, such as {"0": …, "2": …}. Any other
  // object with numeric keys also becomes an array, and loses its keys.
  if (hasNumericKeys(value)) return Object.values(value).map((each) => tidy(each, requestedAt))
  const fields = value as Record<string | symbol, unknown>
  if (fields.id) fields[REQUESTED_AT] = requestedAt
  for (const key in fields) {
    // The types of the records allow undefined, but not null.
    if (UNSET.has(fields[key]) && !Array.isArray(value)) delete fields[key]
    else fields[key] = tidy(fields[key], requestedAt)
  }
  return value
}

async function renewWith(token: string): Promise<boolean> {
  // Let the caller set `renewal` first, because the requests of `session.renew` read this variable.
  await Promise.resolve()
  try {
    await session.renew(token)
    return true
  } catch (reason) {
    // Without a connection, the user stays logged in. Only a refusal by the server ends the session.
    return (reason as ApiError).kind === 'unanswered'
  }
}

/** Replaces an expired login token. Resolves to whether the user is still logged in. */
async function renewToken(expired: string | undefined, { data }: FailureAnswer): Promise<boolean> {
  const isReplaced = session.token() !== expired
  if (!isReplaced && !renewal) {
    // The response that refuses the expired token contains the new one.
    const token = (data as { access_token?: string } | null)?.access_token
    // Without a new token, no request would succeed any more, not even the logout.
    if (!token) throw new ApiError('loginOver', session.endLogin())
    renewal = renewWith(token).finally(() => (renewal = undefined))
  }
  const hasFailed = (await renewal) === false
  return !hasFailed && !!session.token()
}

async function attempt<Data>(call: Call, options: ApiRequest, hasRenewed = false): Promise<ResponseRecord<Data>> {
  checkUser(call)
  const url = apiUrl(options.url, options.method === 'POST' ? {} : options.data, options)
  // Prevent a deadlock: a request that is part of a token renewal must not wait for this renewal.
  const mayBePartOfRenewal = !!renewal
  const mayRenew = !hasRenewed && !mayBePartOfRenewal
  const sentToken = session.token()
  const requestedAt = performance.now()
  const { statusCode, data: body, errMsg } = await exchange(call, url, options)

  if (call.givenUp) throw new ApiError(call.givenUp)
  checkUser(call)
  if (!statusCode) throw new ApiError('unanswered', errMsg)
  const answer: FailureAnswer = body && typeof body === 'object' ? body : {}
  const isSuccess = answer.status === 'success'
  const isForCaller = isSuccess || options.anyCode
  if (isForCaller && (statusCode === 200 || statusCode === 201))
    return tidy(answer, requestedAt) as ResponseRecord<Data>

  const isTemporary = statusCode >= 500 || statusCode === 429
  // All responses of the API contain the field `status`, or `errors` if a value is invalid. Any other response can come
  // from a wifi hotspot, for example, which responds to each request with its login page.
  const isFromApi = !!(answer.status || answer.errors)
  const isRefusal = statusCode === 401 || (isFromApi && !isSuccess && !isTemporary)
  const report = { ...answer, statusCode }
  const failure = new ApiError(isRefusal ? 'refused' : 'unanswered', reasonOf(isSuccess ? {} : report), report)
  if (isForCaller) throw failure

  // The user may have logged in again meanwhile. A refusal of the old token must not log them out.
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
      // This error shows no message, because the login page explains why the user has been logged out.
      throw new ApiError('loginOver')
    case CODES.noEndpoint: {
      const wouldLoseInput = options.method === 'POST'
      const mayHaveLeftPage = options.keep
      const opensNotFound = !wouldLoseInput && !mayHaveLeftPage
      // Open the 404 page before the caller shows the error in a toast, because a new page hides toasts.
      if (opensNotFound) await router.replace({ name: 'commonError404' })
    }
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
