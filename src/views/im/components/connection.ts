import { onScopeDispose } from 'vue'
import { ApiError } from '@/api'
import type { ImFailure, ImHandlers } from '@/platform/im'
import { onShow } from '@/runtime'
import { useImStore } from '@/store'

/** Subscribes to the connection's events until the component is unmounted, also while another page covers it. */
export const onReports = (handlers: Partial<ImHandlers>) => onScopeDispose(useImStore().imActionMonitor(handlers))

/** Runs an action when events may have been missed: when the page is shown, and when a lost connection is back. */
export function onCatchUp(action: () => unknown) {
  onShow(action)
  onReports({ onstatus: (status) => status === 'ready' && action() })
}

/** Makes an operation of the chat service reject with an `ApiError`, like a request to the portal. */
export const withReason = <Result>(operation: Promise<Result>) =>
  operation.catch((failure: ImFailure) => Promise.reject(new ApiError('unanswered', failure.message || '请稍后重试')))
