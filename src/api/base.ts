import { hideLoading, showLoading } from '@/runtime'
import { type ApiError, showFailure } from './failure'
import { request, type ApiRequest } from './request'
import { specialOf, type CallOptions } from './special'
import type { Params, ResponseRecord } from './types'

async function call<Data>(apiRequest: ApiRequest): Promise<ResponseRecord<Data>> {
  try {
    return await request<Data>(apiRequest)
  } catch (reason) {
    if (!apiRequest.quiet && !(reason as ApiError).wayOut) showFailure(reason)
    throw reason
  }
}

/** A failure is toasted and passed on; a toast of the caller's own replaces that one. */
export function get<Data>(url: string, data?: Params, options?: CallOptions) {
  return call<Data>({ ...specialOf(url), ...options, url, data })
}

/** Like `get`, under the loading overlay. */
export async function post<Data>(url: string, data?: Params, options?: CallOptions) {
  const apiRequest: ApiRequest = { ...specialOf(url), ...options, url, data, method: 'POST' }
  const sending = call<Data>(apiRequest)
  if (apiRequest.background) return sending
  showLoading('数据提交中，请稍后...')
  return sending.finally(hideLoading)
}
