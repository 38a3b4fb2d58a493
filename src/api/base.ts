import { startTimer } from '@/platform/away'
import { currentPage, hideLoading, blockUntilSettled, stack } from '@/runtime'
import { callOptionsOf, type CallOptions } from './call-options'
import { ApiError } from './failure'
import { request, session, type ApiRequest } from './request'
import type { Params, ResponseRecord } from './types'

const TOO_MANY_REQUESTS = 429
const MAY_BE_STORED = '可能已经提交成功，请先查看再重试'
const RESULT_UNKNOWN = `没有收到回复，${MAY_BE_STORED}`

export const pause = (length: number) =>
  new Promise<undefined>((resolve) => startTimer(length, () => resolve(undefined)))

/** Sends a GET request. Rejects with an `ApiError`. If no caller handles the error, a toast shows its message. */
export async function get<Data>(url: string, data?: Params, options?: CallOptions) {
  try {
    return await request<Data>({ ...callOptionsOf(url), ...options, url, data })
  } catch (reason) {
    // Mark the page as stale, so that it requests the missing data again when the device is online or the user returns.
    const page = currentPage()
    if (page && (reason as ApiError).kind === 'unanswered') page.refetchWhenShown()
    throw reason
  }
}

let postedAt = 0

/**
 * Whether a POST has ended since `time`, a value of `performance.now()`. If so, data that was requested at `time` may
 * be stale.
 */
export const hasPostedSince = (time: number) => postedAt > time

/**
 * Call this function after a POST, because the POST may have changed data on open pages. Each hidden page refetches its
 * data when the user returns to it. With `includeVisible`, the visible page refetches its data at once.
 */
export function markPagesStale(includeVisible = false) {
  postedAt = performance.now()
  for (const page of stack.value) {
    // Skip the public pages of the tab bar, such as the home page, because they show no data of the user.
    const isPublicTab = page.state.isTab && !page.route.meta.rules
    if (isPublicTab) continue
    if (!page.state.shown) page.markStale()
    else if (includeVisible) {
      // Do not set the page's `refetchReason`, because `isReLoad` is only true when the user returns from another page.
      page.emit('show')
      page.emit('refetch', 'posted')
    }
  }
}

/**
 * How long a POST waits for `prepareSearch`, in milliseconds. `prepareSearch` looks up similar older records, so that
 * the app does not mistake one of them for the new record if the response is lost.
 */
const MAX_PREPARATION_TIME = 1500

const failedSearch = async () => undefined

async function prepareSearch({ url, data = {} }: ApiRequest) {
  const preparation = import('./lost-responses').then((lostResponses) => lostResponses.prepareSearch(url, data))
  try {
    return await Promise.race([preparation, pause(MAX_PREPARATION_TIME).then(() => failedSearch)])
  } catch (reason) {
    const hasSessionEnded = !session.user()
    // Throw to stop the POST, because the server would treat the user as a visitor.
    if (hasSessionEnded) throw reason
    return failedSearch
  }
}

/**
 * Sends a POST. If the response is lost, searches for the record that the POST has created or changed, and resolves to
 * this record.
 */
async function postWithSearch(apiRequest: ApiRequest): Promise<ResponseRecord<unknown>> {
  // The app can only search the records of logged-in users.
  const findRecord = session.user() && (await prepareSearch(apiRequest))
  const isConnected = navigator.onLine
  try {
    return await request(apiRequest)
  } catch (reason) {
    const failure = reason as ApiError
    // With this status, the server has not executed the POST.
    if (failure.statusCode === TOO_MANY_REQUESTS) throw new ApiError('refused', failure.message, failure)
    if (failure.kind !== 'unanswered' || !isConnected) throw failure
    // Some servers refuse a POST with HTTP status 500 and a reason. But an error after the record has been stored looks
    // the same, so search for the record, too.
    const record = await findRecord?.(failure.hasReason)
    if (record) return { data: record } as ResponseRecord<unknown>
    if (!failure.hasReason) throw new ApiError('unknown', RESULT_UNKNOWN)
    if (record === null) throw new ApiError('refused', failure.message, failure)
    // Do not warn where the app never searches, because most of these errors are refusals.
    const warning = findRecord ? `，${MAY_BE_STORED}` : ''
    throw new ApiError('unknown', failure.message + warning, failure)
  }
}

/** The POSTs in flight, by user, path and body. */
const inFlight = new Map<string, Promise<ResponseRecord<unknown>>>()

/** Sends a POST, and blocks taps and navigation until the response arrives. */
async function sendAndWait<Data>(apiRequest: ApiRequest): Promise<ResponseRecord<Data>> {
  const key = JSON.stringify([session.user()?.id, apiRequest.url, apiRequest.data])
  // If the same POST is already in flight, wait for its response instead of sending a second one.
  const sending = inFlight.get(key) ?? postWithSearch(apiRequest).finally(() => inFlight.delete(key))
  inFlight.set(key, sending)
  let isUnknown = false
  try {
    const response = await blockUntilSettled(sending, !apiRequest.binding)
    const hasUserStoppedWaiting = !response
    if (hasUserStoppedWaiting) {
      // The POST is still in flight, and may change data on the page. Refetch the page when the POST ends.
      sending.catch(() => {}).then(() => markPagesStale(true))
      throw new ApiError('unknown', RESULT_UNKNOWN)
    }
    currentPage()?.emit('refetch', 'posted')
    return response as ResponseRecord<Data>
  } catch (reason) {
    const { kind } = reason as ApiError
    isUnknown = kind === 'unknown'
    // Refetch the page, because it may be stale. For example, the server refuses POSTs for deleted records.
    if (kind === 'refused') session.refetchPage()
    throw reason
  } finally {
    hideLoading()
    markPagesStale(isUnknown)
  }
}

/** Sends a POST request. Blocks taps and navigation until the response arrives, unless `background` is set. */
export function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...callOptionsOf(url), ...options, url, data, method: 'POST' }
  return apiRequest.background ? request<Data>(apiRequest) : sendAndWait<Data>({ ...apiRequest, keep: true })
}
