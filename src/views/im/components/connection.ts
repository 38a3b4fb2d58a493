import { onScopeDispose } from 'vue'
import { ApiError } from '@/api'
import type { ImFailure, ImHandlers } from '@/platform/im'
import { onShow } from '@/runtime'
import { useImStore } from '@/store'

/** Hears the connection's reports for as long as the component lives, also from under another page. */
export const onReports = (handlers: Partial<ImHandlers>) => onScopeDispose(useImStore().imActionMonitor(handlers))

/** Runs whenever something may have been missed: when the page shows, and when a lost connection is back. */
export function onCatchUp(action: () => unknown) {
  onShow(action)
  onReports({ onstatus: (status) => status === 'ready' && action() })
}

/** Makes an operation of the chat service fail as a request to the portal does. */
export const withReason = <Result>(operation: Promise<Result>) =>
  operation.catch((failure: ImFailure) => Promise.reject(new ApiError('unanswered', failure.message || '请稍后重试')))
