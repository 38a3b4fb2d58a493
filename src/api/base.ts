import { currentPage, hideLoading, lockButton, showLoading, stack, type Page } from '@/runtime'
import { ApiError, showFailure } from './failure'
import { request, session, type ApiRequest } from './request'
import { specialOf, type CallOptions } from './special'
import type { Params, ResponseRecord } from './types'

/** In milliseconds. The look before a post must not hold it up for long. */
const FIRST_LOOK = 1500
/** How long after a lost answer the truth is read, and read once more. */
const SECOND_LOOKS = [500, 2500]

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

/** The posts that the user waits for, by what they say: a second tap must not do the same once more. */
const underWay = new Set<string>()

/** Gives what stands in for a lost answer, or fails with whether it is sure that nothing was done. */
async function findOut<Data>({ trace, data = {} }: ApiRequest, before: unknown, lost: ApiError) {
  showLoading('正在确认结果...')
  let isSure = false
  for (const length of trace && before ? SECOND_LOOKS : []) {
    await pause(length)
    const now = await trace!(data).catch(() => undefined)
    isSure = !!now
    if (now && JSON.stringify(now) !== JSON.stringify(before)) return now as ResponseRecord<Data>
  }
  if (isSure) throw new ApiError('refused', lost.data ? lost.message : '网络异常，没有查到提交记录，请重试')
  throw lost.data ? lost : new ApiError('unknown', '没有收到回复，可能已经提交成功，请先查看再重试')
}

/** What is sent is done, whether or not its answer arrives and whoever has left the page meanwhile. */
async function carryOut<Data>(apiRequest: ApiRequest): Promise<ResponseRecord<Data>> {
  const { trace, data = {} } = apiRequest
  const asker = currentPage()
  const before = trace && (await Promise.race([trace(data).catch(() => undefined), pause(FIRST_LOOK)]))
  const answer = await request<Data>(apiRequest).catch((reason: ApiError) => {
    if (reason.kind !== 'unanswered') throw reason
    return findOut<Data>(apiRequest, before, reason)
  })
  // Where one must log in, one's own records stand, however far below.
  const isOwn = ({ route }: Page) => route.meta.rules
  for (const page of stack.value) {
    // A form that is gone would itself have told the page below it. A list below a public page stays as its reader left it.
    if (asker?.closed && (isOwn(asker) || isOwn(page))) page.renew()
    else if (page !== asker && !page.state.shown && isOwn(page)) page.isReLoad = true
  }
  return answer
}

/** Like `get`, under the loading overlay. */
export async function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...specialOf(url), ...options, url, data, method: 'POST' }
  if (apiRequest.background) return call<Data>(apiRequest)

  const deed = JSON.stringify([session.user()?.id, url, data])
  if (underWay.has(deed)) throw new ApiError('replaced')
  underWay.add(deed)
  const sending = lockButton(call<Data>({ keep: true, ...apiRequest }, carryOut))
  showLoading('数据提交中，请稍后...')
  return sending.finally(() => {
    underWay.delete(deed)
    hideLoading()
  })
}
