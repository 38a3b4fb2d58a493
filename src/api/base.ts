import { currentPage, hideLoading, blockUntilSettled, stack } from '@/runtime'
import { callOptionsOf, type CallOptions } from './call-options'
import { ApiError } from './failure'
import { request, session, type ApiRequest } from './request'
import type { Params, ResponseRecord } from './types'

/** How long a POST may wait for the lookup before it, in milliseconds. */
const FIRST_LOOK = 1500
/**
 * The pauses between the lookups after a lost response, in milliseconds. The portal may still be working on the POST.
 */
const LATER_LOOKS = [500, 1500, 2000, 2000, 2000, 2000]

const NOBODY_KNOWS = '没有收到回复，可能已经提交成功，请先查看再重试'

const pause = (length: number) => new Promise<undefined>((resolve) => setTimeout(resolve, length))

/** Sends a GET request. Rejects with an `ApiError`; if no caller handles it, the app shows the reason. */
export async function get<Data>(url: string, data?: Params, options?: CallOptions) {
  try {
    return await request<Data>({ ...callOptionsOf(url), ...options, url, data })
  } catch (reason) {
    // No response: refetch when the device is online again, or when the user returns to the page.
    const page = currentPage()
    if (page && (reason as ApiError).kind === 'unanswered') page.isStale = true
    throw reason
  }
}

let postedAt = 0

/** Whether the user has posted something since then. Data that was requested before may not contain it. */
export const hasPostedSince = (time: number) => postedAt > time

/**
 * A POST may have changed the data of other open pages. Public tab pages are skipped: they show no data of the user's
 * own.
 */
export function markPagesStale(alsoShown = false) {
  postedAt = performance.now()
  for (const page of stack.value)
    if ((page.route.meta.rules || !page.state.isTab) && (alsoShown || !page.state.shown)) page.markStale()
}

/**
 * Looks up the state before a POST. Resolves to a function that finds out later whether the POST took effect, or to
 * undefined if that cannot be seen.
 */
async function prepareRecovery({ url, data = {} }: ApiRequest) {
  const lookup = (await import('./lost-responses')).lookups[url]
  const earlier = await lookup?.(data)
  return lookup && (() => lookup(data, earlier))
}

/**
 * Sends a POST. If the response is lost, looks for the record that the POST creates and returns that instead. Throws
 * `unknown` if there is none.
 */
async function postWithRecovery(apiRequest: ApiRequest): Promise<ResponseRecord<unknown>> {
  const look = () =>
    Promise.race([prepareRecovery(apiRequest), pause(FIRST_LOOK)]).catch((reason) => {
      // The login has ended, and the POST would go out as a visitor's.
      if (!session.user()) throw reason
    })
  // A visitor has no records.
  const find = session.user() && (await look())
  const isConnected = navigator.onLine
  return request(apiRequest).catch(async (reason: ApiError) => {
    if (reason.kind !== 'unanswered' || !isConnected) throw reason
    for (const length of find ? LATER_LOOKS : []) {
      await pause(length)
      const found = await find!().catch(() => undefined)
      if (found) return { data: found } as ResponseRecord<unknown>
    }
    throw new ApiError('unknown', NOBODY_KNOWS)
  })
}

/** POSTs in flight, by user, path and body. Sending the same one again returns the same promise. */
const inFlight = new Map<string, Promise<ResponseRecord<unknown>>>()

/** Sends a POST, or joins the same one in flight. Blocks the user until it is settled or they stop waiting. */
async function sendAndWait<Data>(apiRequest: ApiRequest): Promise<ResponseRecord<Data>> {
  const key = JSON.stringify([session.user()?.id, apiRequest.url, apiRequest.data])
  const sending = inFlight.get(key) ?? postWithRecovery(apiRequest).finally(() => inFlight.delete(key))
  inFlight.set(key, sending)
  let isKnown = true
  try {
    const answer = await blockUntilSettled(sending, !apiRequest.binding)
    if (answer) {
      currentPage()?.emit('refetch', 'posted')
      return answer as ResponseRecord<Data>
    }
    sending.catch(() => {}).then(() => markPagesStale(true))
    throw new ApiError('unknown', NOBODY_KNOWS)
  } catch (reason) {
    const { kind } = reason as ApiError
    isKnown = kind !== 'unknown'
    if (kind === 'refused') session.onRefused()
    throw reason
  } finally {
    hideLoading()
    markPagesStale(!isKnown)
  }
}

/** Like `get`, but blocks the user until the POST is settled, unless it is a `background` one. */
export function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...callOptionsOf(url), ...options, url, data, method: 'POST' }
  return apiRequest.background ? request<Data>(apiRequest) : sendAndWait<Data>({ ...apiRequest, keep: true })
}
