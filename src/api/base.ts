import { currentPage, hideLoading, blockUntilSettled, stack } from '@/runtime'
import { callOptionsOf, type CallOptions } from './call-options'
import { ApiError } from './failure'
import { request, session, type ApiRequest } from './request'
import type { Params, ResponseRecord } from './types'

/**
 * Before some POSTs, the app requests the user's existing records. If the response to the POST is then lost, the app
 * can recognise the new record. The POST waits at most this long for the existing records, in milliseconds.
 */
const FIRST_LOOKUP_TIME = 1500
/**
 * If the response to a POST is lost, the app searches several times for the record that the POST has created or
 * changed, because the server may still be working on it. These are the pauses before the searches, in milliseconds.
 */
const LATER_LOOKUP_PAUSES = [500, 1500, 2000, 2000, 2000, 2000]

const NOBODY_KNOWS = '没有收到回复，可能已经提交成功，请先查看再重试'

const pause = (length: number) => new Promise<undefined>((resolve) => setTimeout(resolve, length))

/**
 * Sends a GET request. Rejects with an `ApiError`. If no caller handles the error, the app shows its message in a
 * toast.
 */
export async function get<Data>(url: string, data?: Params, options?: CallOptions) {
  try {
    return await request<Data>({ ...callOptionsOf(url), ...options, url, data })
  } catch (reason) {
    // If there was no response, mark the visible page as stale. The page then refetches when the device is online
    // again, or when the user returns to it.
    const page = currentPage()
    if (page && (reason as ApiError).kind === 'unanswered') page.isStale = true
    throw reason
  }
}

let postedAt = 0

/**
 * Whether a POST has ended since `time`, a value of `performance.now()`. If so, data that was requested at `time` may
 * not contain the user's latest change.
 */
export const hasPostedSince = (time: number) => postedAt > time

/**
 * Marks the open pages as stale, so that they refetch their data, because a POST may have changed it. Includes the
 * visible page only if `alsoShown` is true. Skips the public pages of the tab bar, because they show no data of the
 * user.
 */
export function markPagesStale(alsoShown = false) {
  postedAt = performance.now()
  for (const page of stack.value)
    if ((page.route.meta.rules || !page.state.isTab) && (alsoShown || !page.state.shown)) page.markStale()
}

/**
 * Prepares a POST for the case that its response is lost. In that case, the app searches the server for a record with
 * the values that the POST should have saved. If it finds one, the POST took effect.
 * But a record with the same values may already exist before the POST is sent. So this function searches for one now.
 * If it finds one, the later search ignores this record.
 * Resolves to the function for the later search, or to undefined if the app has no such search for this endpoint.
 */
async function prepareRecovery({ url, data = {} }: ApiRequest) {
  const lookup = (await import('./lost-responses')).lookups[url]
  const earlier = await lookup?.(data)
  return lookup && (() => lookup(data, earlier))
}

/**
 * Sends a POST. If the response is lost, looks for the record that the POST has created or changed, and resolves to
 * that record. Rejects with an `ApiError` of the kind 'unknown' if no such record is found.
 */
async function postWithRecovery(apiRequest: ApiRequest): Promise<ResponseRecord<unknown>> {
  const look = () =>
    Promise.race([prepareRecovery(apiRequest), pause(FIRST_LOOKUP_TIME)]).catch((reason) => {
      // Before the POST, the app requests the user's existing records. If this request fails, the app still sends the
      // POST, because it only needs these records if the response to the POST is lost. But if the user has been logged
      // out in the meantime, do not send the POST, because the server would treat it as the POST of a visitor.
      if (!session.user()) throw reason
    })
  // Before the POST, request the user's existing records. If the response to the POST is lost, the app can then
  // recognise the new record. Visitors have no records of their own.
  const find = session.user() && (await look())
  const isConnected = navigator.onLine
  return request(apiRequest).catch(async (reason: ApiError) => {
    if (reason.kind !== 'unanswered' || !isConnected) throw reason
    for (const length of find ? LATER_LOOKUP_PAUSES : []) {
      await pause(length)
      const found = await find!().catch(() => undefined)
      if (found) return { data: found } as ResponseRecord<unknown>
    }
    throw new ApiError('unknown', NOBODY_KNOWS)
  })
}

/**
 * The POSTs in flight. The key consists of the user's id, the path and the body. If the user sends the same POST again,
 * the second call gets the promise of the first one, so that nothing is posted twice.
 */
const inFlight = new Map<string, Promise<ResponseRecord<unknown>>>()

/**
 * Sends a POST. If the same POST is already in flight, waits for its response instead. Blocks taps and navigation until
 * the response arrives or the user chooses to stop waiting.
 */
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

/**
 * Sends a POST request. Blocks taps and navigation until the response arrives, unless the option `background` is set.
 * Rejects with an `ApiError`, like `get`.
 */
export function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...callOptionsOf(url), ...options, url, data, method: 'POST' }
  return apiRequest.background ? request<Data>(apiRequest) : sendAndWait<Data>({ ...apiRequest, keep: true })
}
