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
  /** Sends a file in place of the data. */
  sendFile?(to: { url: string; header: Record<string, string> }): HttpTask
}

/** The refusals that say more than no. */
const CODES = { tokenInvalid: 4010, tokenExpired: 4011, loginNeeded: 4015, noEndpoint: 4041 }

/** What the road needs of the app above it, which fills it in at start. */
export const session = {
  token: (): string | undefined => undefined,
  user: (): { id?: Id; nickname?: string } | undefined => undefined,
  renew: (_token: string): Promise<unknown> => Promise.reject(new ApiError('loginOver')),
  /** The server no longer knows the login, or `isNeeded` for what was asked. Gives what the failure tells. */
  endLogin: (_isNeeded: boolean): string | undefined => undefined,
  /** What was offered to the user is refused: somebody else, or they themselves, have changed something elsewhere. */
  onRefused: (): unknown => undefined,
  /** Tells that the portal has no such endpoint. */
  onUnknownEndpoint: (): unknown => undefined,
}

/** One call of the API, which may take a second exchange, with a new token. */
interface Call {
  /** Who was logged in when it was made. */
  user?: Id
  task?: HttpTask
  givenUp?: 'left' | 'replaced' | 'loginOver'
}

/** Under this key a record tells when it was asked for. Its copies do too; JSON and loops over its fields pass it by. */
export const ASKED = Symbol('asked')

/** What navigation gives up. */
const leavable = new Set<Call>()
/** The replaceable request in flight, by lane. */
const replaceables = new Map<unknown, Call>()
let renewal: Promise<unknown> | undefined

/** Somebody else is logged in now: nothing goes out in their name that they have not asked for, nor comes to them. */
function checkUser({ user }: Call) {
  const now = session.user()?.id
  if (user && now && user !== now) throw new ApiError('loginOver')
}

function giveUp(call: Call | undefined, why: Call['givenUp']) {
  if (!call) return
  call.givenUp = why
  call.task?.abort()
}

/** Gives up the requests of the page being left, also those that wait for a new token. */
export function abortRequests() {
  leavable.forEach((call) => giveUp(call, 'left'))
  leavable.clear()
}

/** The header that names the user; it goes to our own server only. */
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
 * A list from which the server has filtered entries arrives as {"0": …, "2": …}. A map whose keys all are numbers can't
 * be told from one, so its values alone may matter, as with the floors of a building.
 */
function isListWithGaps(value: object): boolean {
  const keys = Array.isArray(value) ? [] : Object.keys(value)
  return keys.length > 0 && keys.every((key) => /^\d+$/.test(key))
}

/**
 * The answer as the app takes it: a list with gaps is a list, and a field that is null is a missing one, so that `?:` in
 * a record's type is true and defaults apply. It is changed in place, since it has just been read and can be long.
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
  // Begun a tick later, so that its own requests already find it running.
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
  // What the server says of one token must not end or renew the login that has come since.
  const loginChanged = session.token() !== sentToken
  const hasNewerToken = loginChanged && !!session.token()

  if (call.givenUp) throw new ApiError(call.givenUp)
  checkUser(call)
  if (!statusCode) throw new ApiError('unanswered', errMsg)
  const answer: Answer = body && typeof body === 'object' ? body : {}
  const isSuccess = answer.status === 'success'
  const isForCaller = isSuccess || options.anyCode
  if (isForCaller && (statusCode === 200 || statusCode === 201)) return tidy(answer, asked) as ResponseRecord<Data>

  // A server in trouble, a gateway or a hotspot's own page says nothing of what was asked.
  const isRefusal = statusCode === 401 || (!!answer.status && !isSuccess && statusCode < 500 && statusCode !== 429)
  const failure = new ApiError(isRefusal ? 'refused' : 'unanswered', reasonOf(isSuccess ? {} : answer), answer)
  if (isForCaller) throw failure

  switch (failure.code) {
    case CODES.tokenExpired:
      if (!mayRenew || (loginChanged && !hasNewerToken)) throw new ApiError('loginOver')
      await (hasNewerToken ? renewal : renewToken(answer))?.catch(({ kind }: ApiError) => {
        // The new token holds, even if the line broke before the user's record came with it.
        if (kind !== 'unanswered' || !session.token()) call.givenUp ??= 'loginOver'
      })
      if (call.givenUp) throw new ApiError(call.givenUp)
      return attempt(call, options, true)
    case CODES.tokenInvalid:
    case CODES.loginNeeded:
      throw new ApiError('loginOver', hasNewerToken ? undefined : session.endLogin(failure.code === CODES.loginNeeded))
    case CODES.noEndpoint:
      // A post leaves alone the page where it was typed, and so does what belongs to no page. The rest is waited for, or the
      // navigation would take the failure's toast away.
      if (options.method !== 'POST' && !options.keep) await session.onUnknownEndpoint()
  }
  throw failure
}

/** Sends one request. It fails with an `ApiError`. */
export async function request<Data>(options: ApiRequest): Promise<ResponseRecord<Data>> {
  const call: Call = { user: session.user()?.id }
  if (!options.keep) leavable.add(call)
  try {
    return await attempt(call, options)
  } finally {
    leavable.delete(call)
  }
}
