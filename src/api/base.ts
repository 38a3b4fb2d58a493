import { hideLoading, showLoading } from '@/runtime'
import { type ApiError, showFailure } from './failure'
import { postNoLoading } from './paths'
import { request, type ApiRequest, type RequestOptions } from './request'
import type { Params, ResponseRecord } from './types'

export interface CallOptions extends RequestOptions {
  /** No toast for a failure: the caller tells it in its own way, or not at all. */
  quiet?: boolean
  /** No loading overlay for this POST: it only accompanies what the user does. */
  background?: boolean
}

async function call<Data>(apiRequest: ApiRequest & CallOptions): Promise<ResponseRecord<Data>> {
  try {
    return await request<Data>(apiRequest)
  } catch (reason) {
    if (!apiRequest.quiet && !(reason as ApiError).wayOut) showFailure(reason)
    throw reason
  }
}

/** A failure is toasted and passed on; a toast of the caller's own replaces that one. */
export function get<Data>(url: string, data?: Params, options?: CallOptions) {
  return call<Data>({ url, data, ...options })
}

/** Like `get`, under the loading overlay. */
export async function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const sending = call<Data>({ url, data, method: 'POST', ...options })
  if (options?.background) return sending
  if (!postNoLoading.some((path) => url.includes(path))) showLoading('数据提交中，请稍后...')
  return sending.finally(hideLoading)
}
