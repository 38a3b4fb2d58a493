import { showToast, type ToastOptions } from '@/runtime'
import type { Row } from './types'

/** The message of an aborted request. It is never shown. */
const ABORTED = 'request:fail abort'
const EXPIRED = 'token已过期'

/** The server's message for a deleted record, and the text that the user sees instead. */
const NO_SUCH_RECORD = 'No query results for model'
const GONE = '内容不存在或已被删除'

/** Codes of refusals that the user can resolve: a quota is used up, or a certification is missing. */
const ACTION_REQUIRED_CODES = [2005, 2006, 4024]

type FailureKind =
  /** The server has refused the request: nothing has changed. */
  | 'refused'
  /** No response, or one that does not say whether the request took effect. */
  | 'unanswered'
  /** A POST without a response, and no lookup shows whether it took effect. */
  | 'unknown'
  /** Aborted, because the user has left the page. */
  | 'left'
  /** Aborted, because a newer request has replaced it. */
  | 'replaced'
  /** The session that it was sent with has ended. */
  | 'loginOver'

/** Why a request has failed. Its message is for the user. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  readonly code: number
  readonly data: unknown
  /** The user has seen the reason, or there is none to show. */
  isReported: boolean

  constructor(
    readonly kind: FailureKind,
    message = ABORTED,
    answer: { code?: unknown; data?: unknown } = {},
  ) {
    // The message for an expired token contains the new token, which must never be shown.
    super(message.includes(EXPIRED) ? EXPIRED : message.includes(NO_SUCH_RECORD) ? GONE : message)
    this.code = Number(answer.code) || 0
    this.data = answer.data
    this.isReported = message === ABORTED
  }

  /** The details of a refusal that the user can resolve, for example by paying. */
  get actionRequired(): Row | undefined {
    return ACTION_REQUIRED_CODES.includes(this.code) ? ((this.data ?? {}) as Row) : undefined
  }
}

const DEBUG_FIELDS = ['trace', 'line', 'file', 'exception']

const textOf = (value: unknown): string =>
  value && typeof value === 'object' ? Object.values(value).map(textOf).join(',') : String(value ?? '')

/** Returns the reason of a refusal, from the response's `data`. */
export function reasonOf({ data, errMsg }: { data?: unknown; errMsg?: string }): string {
  const values = typeof data === 'object' ? Object.entries(data ?? {}) : data ? [['', data] as const] : []
  const pieces = values.filter(([key]) => !DEBUG_FIELDS.includes(key)).map(([, value]) => textOf(value))
  return [...pieces, errMsg].filter(Boolean).join('、') || '请求失败！'
}

/** Returns the new token from the refusal for an expired one: it is the second part of the message. */
export const renewedToken = (reason: unknown) =>
  reason instanceof ApiError && reason.message === EXPIRED ? reasonOf(reason).split('、')[1] : undefined

/** Whether the request was aborted, so that there is nothing to show. */
export const isAborted = (reason: unknown) => reason instanceof ApiError && reason.message === ABORTED

/** Whether the requested record has been deleted. A retry would not help. */
export const isGone = (reason: unknown) => reason instanceof ApiError && reason.message === GONE

/** Returns the message for the user; empty for an aborted request. */
export const failureText = (reason: unknown) => (reason instanceof Error && !isAborted(reason) ? reason.message : '')

/** Shows a failure's reason as a toast, after `prefix`. */
export function showFailure(reason: unknown, prefix = '', options?: ToastOptions): undefined {
  const text = failureText(reason)
  if (!text) return undefined
  showToast(prefix + text, options)
  if (reason instanceof ApiError) reason.isReported = true
}

/** Handles an error that no caller has handled: shows a failed request to the user, and logs any other error. */
export function reportUnhandled(error: unknown) {
  if (!(error instanceof ApiError)) reportError(error)
  else if (!error.isReported) showFailure(error)
}
