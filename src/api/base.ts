import { currentPage, hideLoading, blockUntilSettled, stack } from '@/runtime'
import { callOptionsOf, type CallOptions } from './call-options'
import { ApiError } from './failure'
import { request, session, type ApiRequest } from './request'
import type { Params, ResponseRecord } from './types'

/** In milliseconds. The look before a post must not hold it up for long. */
const FIRST_LOOK = 1500
/** The pauses between the looks after a lost answer: the portal may still be at work behind a gateway that gave up. */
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

/** A POST may have changed the data of other open pages. Public tab pages are skipped: they show no data of the user's own. */
export function markPagesStale(alsoShown = false) {
  postedAt = performance.now()
  for (const page of stack.value)
    if ((page.route.meta.rules || !page.state.isTab) && (alsoShown || !page.state.shown)) page.markStale()
}

/** Notes how things stand before a post, and gives what finds out afterwards whether it was done, if that shows at all. */
async function prepareRecovery({ url, data = {} }: ApiRequest) {
  const lookup = (await import('./lost-responses')).lookups[url]
  const earlier = await lookup?.(data)
  return lookup && (() => lookup(data, earlier))
}

/** What is sent is done, whether or not its answer arrives. Of a lost one, what the post has left behind tells. */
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

/** What is being sent, by what it says: whoever sends the same again waits for the same answer. */
const inFlight = new Map<string, Promise<ResponseRecord<unknown>>>()

/** Sends it, unless it is under way already, and holds the user until it is settled or they no longer wait. */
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
