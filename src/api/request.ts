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

/** Refusals that the request layer handles itself. */
const CODES = { tokenInvalid: 4010, tokenExpired: 4011, loginNeeded: 4015, noEndpoint: 4041 }

/** Callbacks that the request layer needs from the store and the router. `connectSession` sets them at startup. */
export const session = {
  token: (): string | undefined => undefined,
  user: (): { id?: Id; nickname?: string } | undefined => undefined,
  renew: (_token: string): Promise<unknown> => Promise.reject(new ApiError('loginOver')),
  /**
   * Ends the session because the server has rejected its token, or opens the login if the request needs one
   * (`isNeeded`). Returns the message to show, if any.
   */
  endLogin: (_isNeeded: boolean): string | undefined => undefined,
  /** Called when the server refuses a POST. The page probably shows stale data, so it is refetched. */
  onRefused: (): unknown => undefined,
  /** Opens the 404 page, because the portal does not have the endpoint. */
  onUnknownEndpoint: (): unknown => undefined,
}

/** One API call. It may take two requests, the second one with a renewed token. */
interface Call {
  /** The user who was logged in when the call was made. */
  user?: Id
  task?: HttpTask
  givenUp?: 'left' | 'replaced' | 'loginOver'
}

/** Symbol under which a record keeps the time of its request. Spread copies keep it; JSON and `for…in` skip it. */
export const ASKED = Symbol('asked')

/** The calls that navigation aborts. */
const leavable = new Set<Call>()
/** Calls in flight that a newer one in the same lane aborts. */
const replaceables = new Map<unknown, Call>()
let renewal: Promise<unknown> | undefined

/** Throws if another user has logged in since the call was made, so that no request or response crosses sessions. */
function checkUser({ user }: Call) {
  const now = session.user()?.id
  if (user && now && user !== now) throw new ApiError('loginOver')
}

function giveUp(call: Call | undefined, why: Call['givenUp']) {
  if (!call) return
  call.givenUp = why
  call.task?.abort()
}

/** Aborts the requests of the page that the user leaves, also those that wait for a new token. */
export function abortRequests() {
  leavable.forEach((call) => giveUp(call, 'left'))
  leavable.clear()
}

/** Returns the header with the user's token, but only for the portal's own server. */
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
 * Whether an object is a list from which the server has removed entries: it arrives as {"0": …, "2": …}. A map with
 * only numeric keys looks the same, so its keys get lost, as with the floors of a building.
 */
function isListWithGaps(value: object): boolean {
  const keys = Array.isArray(value) ? [] : Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/**
 * Normalises a response: lists with gaps become lists, and null fields are deleted, so that `?:` in the types is true
 * and default values apply. Changes the value in place, because it can be large.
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
  // Start one tick later, so that the renewal's own requests see that it is running.
  return (renewal ??= Promise.resolve(token)
    .then(session.renew)
    .finally(() => (renewal = undefined)))
}

async function attempt<Data>(call: Call, options: ApiRequest, repeated = false): Promise<ResponseRecord<Data>> {
  checkUser(call)
  const url = apiUrl(options.url, options.method === 'POST' ? {} : options.data, options)
  // A request that is part of a renewal must not start the next one.
  const mayRenew = !repeated && !renewal
  const sentToken = session.token()
  const asked = performance.now()
  const { statusCode, data: body, errMsg } = await exchange(call, url, options)
  // A response about an old token must not end or renew a newer session.
  const loginChanged = session.token() !== sentToken
  const hasNewerToken = loginChanged && !!session.token()

  if (call.givenUp) throw new ApiError(call.givenUp)
  checkUser(call)
  if (!statusCode) throw new ApiError('unanswered', errMsg)
  const answer: Answer = body && typeof body === 'object' ? body : {}
  const isSuccess = answer.status === 'success'
  const isForCaller = isSuccess || options.anyCode
  if (isForCaller && (statusCode === 200 || statusCode === 201)) return tidy(answer, asked) as ResponseRecord<Data>

  // A server error, a gateway or a hotspot's login page does not say whether the request took effect.
  const isRefusal = statusCode === 401 || (!!answer.status && !isSuccess && statusCode < 500 && statusCode !== 429)
  const failure = new ApiError(isRefusal ? 'refused' : 'unanswered', reasonOf(isSuccess ? {} : answer), answer)
  if (isForCaller) throw failure

  switch (failure.code) {
    case CODES.tokenExpired:
      if (!mayRenew || (loginChanged && !hasNewerToken)) throw new ApiError('loginOver')
      await (hasNewerToken ? renewal : renewToken(answer))?.catch(({ kind }: ApiError) => {
        // The new token is valid, even if loading the profile with it had no response.
        if (kind !== 'unanswered' || !session.token()) call.givenUp ??= 'loginOver'
      })
      if (call.givenUp) throw new ApiError(call.givenUp)
      return attempt(call, options, true)
    case CODES.tokenInvalid:
    case CODES.loginNeeded:
      throw new ApiError('loginOver', hasNewerToken ? undefined : session.endLogin(failure.code === CODES.loginNeeded))
    case CODES.noEndpoint:
      // Not for a POST, because its page may have unsent input, nor for requests that belong to no page. Wait for the
      // navigation, because it hides all toasts and would hide the reason of this failure.
      if (options.method !== 'POST' && !options.keep) await session.onUnknownEndpoint()
  }
  throw failure
}

/** Sends one request. Rejects with an `ApiError`. */
export async function request<Data>(options: ApiRequest): Promise<ResponseRecord<Data>> {
  const call: Call = { user: session.user()?.id }
  if (!options.keep) leavable.add(call)
  try {
    return await attempt(call, options)
  } finally {
    leavable.delete(call)
  }
}
