import { ABORTED, send, type HttpReport, type HttpTask } from '@/platform/http'
import { router } from '@/runtime'
import { setting } from '@/setting'
import { keepUrl, passThrough } from './paths'
import type { Params, ResponseRecord } from './types'
import { apiUrl } from './url'

export interface RequestOptions {
  /** Outlives navigation, like the paths of the keep list. */
  keep?: boolean
  /** A request replaces the paged one in flight on its path, but only within its lane. */
  lane?: string
  /** Hears that the server itself has said no, which no signal and a server in trouble do not. */
  onRefusal?(): void
  /** Gives way to the next request on its path, as a paged one does. */
  replaceable?: boolean
}

export interface ApiRequest extends RequestOptions {
  url: string
  method?: 'GET' | 'POST'
  data?: Params
}

/** What the road needs of the login state. The users store fills it in at start. */
export const session = {
  token: (): string | undefined => undefined,
  renew: (_token: string): Promise<unknown> => Promise.reject(ABORTED),
  logOut: () => {},
}

/** What navigation aborts. */
const abortable = new Set<HttpTask>()
/** The paged request in flight, by address without query and lane. */
const paged = new Map<string, HttpTask>()
let renewal: Promise<unknown> | undefined
let navigations = 0

/** Aborts the requests of the page being left. */
export function abortRequests() {
  navigations++
  abortable.forEach((task) => task.abort())
  abortable.clear()
}

/** Call it as a load begins. It gives the test of whether a failure of that load was only navigation's abort. */
export function watchForInterruption(): (reason: unknown) => boolean {
  const before = navigations
  return (reason) => reason === ABORTED && navigations !== before
}

/** The header that names the user; it goes to our own server only. */
export function authorization(url: string): Record<string, string> {
  const token = session.token()
  return token && url.startsWith(setting.BASE_URL) ? { Authorization: `Bearer ${token}` } : {}
}

async function exchange(url: string, options: ApiRequest): Promise<HttpReport> {
  const { method, data = {}, keep, lane = '', replaceable } = options
  const road = `${url.split('?')[0]} ${lane}`
  paged.get(road)?.abort()
  paged.delete(road)

  const task = send({ url, method, header: authorization(url), body: method === 'POST' ? data : undefined })
  if (replaceable || url.includes('&page=')) paged.set(road, task)
  if (!keep && !keepUrl.some((piece) => url.includes(`/${piece}`))) abortable.add(task)

  const report = await task.report
  abortable.delete(task)
  if (paged.get(road) === task) paged.delete(road)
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
function tidy(value: unknown): unknown {
  if (!value || typeof value !== 'object') return value
  if (isListWithGaps(value)) return Object.values(value).map(tidy)
  const fields = value as Record<string, unknown>
  for (const key in fields) {
    if (fields[key] === null && !Array.isArray(value)) delete fields[key]
    else fields[key] = tidy(fields[key])
  }
  return value
}

const DEBUG_FIELDS = ['trace', 'line', 'file', 'exception']

function textOf(value: unknown): string {
  return value && typeof value === 'object' ? Object.values(value).map(textOf).join(',') : String(value ?? '')
}

/** The text of a refusal: what its data says. */
export function reasonOf({ data, errMsg }: Answer): string {
  const values = typeof data === 'object' ? Object.entries(data ?? {}) : data ? [['', data] as const] : []
  const pieces = values.filter(([key]) => !DEBUG_FIELDS.includes(key)).map(([, value]) => textOf(value))
  return [...pieces, ...(errMsg ? [errMsg] : [])].join('、') || '请求失败！'
}

function renewToken(answer: Answer) {
  const token = (answer.data as { access_token?: string } | null)?.access_token
  if (!token) throw ABORTED
  // Begun a tick later, so that its own requests already find it running.
  return (renewal ??= Promise.resolve(token)
    .then(session.renew)
    .finally(() => (renewal = undefined)))
}

/**
 * Sends one request. It fails with a text, or with a record where the server's refusal carries one for the caller;
 * `ABORTED` means that there is nothing left to show.
 */
export async function request<Data>(options: ApiRequest, repeated = false): Promise<ResponseRecord<Data>> {
  const url = apiUrl(options.url, options.method === 'POST' ? {} : options.data)
  // A request that is part of a renewal must not start the next one.
  const mayRenew = !repeated && !renewal
  const sentToken = session.token()
  const { statusCode, data: body, errMsg } = await exchange(url, options)
  // What the server says of one token must not end or renew the login that has come since.
  const loginChanged = session.token() !== sentToken
  const hasNewerToken = loginChanged && !!session.token()

  if (!statusCode) throw url.includes('client/action/create') ? ABORTED : errMsg
  const answer: Answer = body && typeof body === 'object' ? body : {}

  if (answer.status === 'success' || passThrough.some((path) => url.includes(path))) {
    if (statusCode !== 200 && statusCode !== 201) throw answer
    return tidy(answer) as ResponseRecord<Data>
  }

  if (statusCode === 401 || (answer.status && statusCode < 500 && statusCode !== 429)) options.onRefusal?.()

  switch (Number(answer.code)) {
    case 2005:
    case 2006:
    case 4024:
      throw answer.data
    case 4011:
      if (!mayRenew || (loginChanged && !hasNewerToken)) throw ABORTED
      await (hasNewerToken ? renewal : renewToken(answer))?.catch(() => Promise.reject(ABORTED))
      return request(options, true)
    case 4010:
      if (hasNewerToken) throw ABORTED
      session.logOut()
      throw '登录已失效'
    case 4015:
      if (hasNewerToken) throw ABORTED
      session.logOut()
      void router.replace({ name: 'mainLoginLogin' })
      throw ABORTED
    case 4041:
      // Waited for, or the navigation would take the failure's toast away.
      await router.replace({ name: 'commonError404' })
  }
  throw url.includes('client/action/create') ? ABORTED : reasonOf(answer)
}
