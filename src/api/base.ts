import { hideLoading, holdUser, stack } from '@/runtime'
import { ApiError, showFailure } from './failure'
import { request, session, type ApiRequest } from './request'
import { specialOf, type CallOptions } from './special'
import type { Params, ResponseRecord } from './types'

/** In milliseconds. The look before a post must not hold it up for long. */
const FIRST_LOOK = 1500
/** How long after a lost answer the truth is read, and read once more. */
const SECOND_LOOKS = [500, 2500]

const NOBODY_KNOWS = '没有收到回复，可能已经提交成功，请先查看再重试'

const pause = (length: number) => new Promise<undefined>((resolve) => setTimeout(resolve, length))

async function call<Data>(apiRequest: ApiRequest, send = request<Data>): Promise<ResponseRecord<Data>> {
  try {
    return await send(apiRequest)
  } catch (reason) {
    if (!apiRequest.quiet && !(reason as ApiError).wayOut) showFailure(reason)
    throw reason
  }
}

/** A failure is toasted and passed on; a toast of the caller's own replaces that one. */
export function get<Data>(url: string, data?: Params, options?: CallOptions) {
  return call<Data>({ ...specialOf(url), ...options, url, data })
}

/** Where one must log in, one's own records stand, and a post may have changed them. Lists load again at the return. */
function renewOwnPages(alsoShown: boolean) {
  for (const page of stack.value) if (page.route.meta.rules && (alsoShown || !page.state.shown)) page.renew()
}

/** Gives what stands in for a lost answer, or fails with whether it is sure that nothing was done. */
async function findOut<Data>({ trace, data = {} }: ApiRequest, before: unknown, lost: ApiError) {
  let isSure = false
  for (const length of trace && before ? SECOND_LOOKS : []) {
    await pause(length)
    const now = await trace!(data).catch(() => undefined)
    isSure = !!now
    if (now && JSON.stringify(now) !== JSON.stringify(before)) return now as ResponseRecord<Data>
  }
  if (isSure) throw new ApiError('refused', lost.data ? lost.message : '网络异常，没有查到提交记录，请重试')
  throw lost.data ? lost : new ApiError('unknown', NOBODY_KNOWS)
}

/** What is sent is done, whether or not its answer arrives. */
async function carryOut(apiRequest: ApiRequest): Promise<ResponseRecord<unknown>> {
  const { trace, data = {} } = apiRequest
  const before = trace && (await Promise.race([trace(data).catch(() => undefined), pause(FIRST_LOOK)]))
  return request(apiRequest).catch((reason: ApiError) => {
    if (reason.kind !== 'unanswered') throw reason
    return findOut(apiRequest, before, reason)
  })
}

/** What is being sent, by what it says: whoever sends the same again waits for the same answer. */
const underWay = new Map<string, Promise<ResponseRecord<unknown>>>()

/** Sends it, unless it is under way already, and holds the user until it is settled or they no longer wait. */
async function sendAndWait<Data>(apiRequest: ApiRequest): Promise<ResponseRecord<Data>> {
  const deed = JSON.stringify([session.user()?.id, apiRequest.url, apiRequest.data])
  const sending = underWay.get(deed) ?? carryOut(apiRequest).finally(() => underWay.delete(deed))
  underWay.set(deed, sending)
  let isKnown = true
  try {
    const answer = await holdUser(sending, !apiRequest.binding)
    if (answer) return answer as ResponseRecord<Data>
    sending.catch(() => {}).then(() => renewOwnPages(true))
    throw new ApiError('unknown', NOBODY_KNOWS)
  } catch (reason) {
    isKnown = (reason as ApiError).kind !== 'unknown'
    throw reason
  } finally {
    hideLoading()
    renewOwnPages(!isKnown)
  }
}

/** Like `get`; the user waits for the answer, unless it goes on in the background. */
export function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...specialOf(url), ...options, url, data, method: 'POST' }
  return apiRequest.background ? call<Data>(apiRequest) : call<Data>({ ...apiRequest, keep: true }, sendAndWait)
}
