import { showToast, type ToastOptions } from '@/runtime'
import type { Row } from './types'

/** The app never shows errors with this message. An aborted request, for example, fails with such an error. */
const SILENT = 'request:fail abort'

const EXPIRED = 'token已过期'

/** The server's message for a deleted record. The user sees the text in `GONE` instead. */
const NO_SUCH_RECORD = 'No query results for model'
const GONE = '内容不存在或已被删除'

/** The server's codes for refusals that the user can resolve, for example by paying or by verifying their identity. */
const ACTION_REQUIRED_CODES = [2005, 2006, 4024]

type FailureKind =
  /** The server has refused the request, so no data has changed. */
  | 'refused'
  /** No usable response, for example because the device was offline. */
  | 'unanswered'
  /** A POST may have taken effect, but its response was lost or the user has stopped waiting for the response. */
  | 'unknown'
  /** Aborted, because the user has left the page. */
  | 'left'
  /** Aborted, because a newer request has replaced this one. */
  | 'replaced'
  /** The user's session has ended, or the request needs a login. */
  | 'loginOver'

/** The error of a failed request. Its `message` is a text for the user. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  readonly code: number
  readonly data: unknown
  /** True if the error needs no toast, for example because the user has seen it or the app has aborted the request. */
  isReported: boolean

  constructor(
    readonly kind: FailureKind,
    message = SILENT,
    answer: { code?: unknown; data?: unknown } = {},
  ) {
    // If the token has expired, `message` also contains the new token, which the user must never see.
    super(message.includes(EXPIRED) ? EXPIRED : message.includes(NO_SUCH_RECORD) ? GONE : message)
    this.code = Number(answer.code) || 0
    this.data = answer.data
    this.isReported = message === SILENT
  }

  /** Set if the server wants the user to do something else first, for example to pay a fee. */
  get actionRequired(): Row | undefined {
    return ACTION_REQUIRED_CODES.includes(this.code) ? ((this.data ?? {}) as Row) : undefined
  }
}

const DEBUG_FIELDS = ['trace', 'line', 'file', 'exception']

const textOf = (value: unknown): string =>
  value && typeof value === 'object' ? Object.values(value).map(textOf).join(',') : String(value ?? '')

/** Joins all texts in a response, except debug information, to an error message for the user. */
export function reasonOf({ data, errMsg }: { data?: unknown; errMsg?: string }): string {
  const values = typeof data === 'object' ? Object.entries(data ?? {}) : data ? [['', data] as const] : []
  const pieces = values.filter(([key]) => !DEBUG_FIELDS.includes(key)).map(([, value]) => textOf(value))
  return [...pieces, errMsg].filter(Boolean).join('、') || '请求失败！'
}

/** When the server refuses an expired token, it sends a new one. Returns this new token. */
export function renewedToken(reason: unknown): string | undefined {
  if (!(reason instanceof ApiError) || reason.message !== EXPIRED) return undefined
  const messageAndToken = reasonOf(reason)
  const [, newToken] = messageAndToken.split('、')
  return newToken
}

/** Whether the user need not see this error. The name refers to the most common case, an aborted request. */
export const isAborted = (reason: unknown) => reason instanceof ApiError && reason.message === SILENT

/** Whether the requested record has been deleted. A retry would not help. */
export const isGone = (reason: unknown) => reason instanceof ApiError && reason.message === GONE

/** Returns the error's message for the user, or an empty string if the app shows nothing for this error. */
export const failureText = (reason: unknown) => (reason instanceof Error && !isAborted(reason) ? reason.message : '')

/**
 * Shows `prefix` and the error's message in a toast. Shows nothing for an error that the user need not see, such as an
 * aborted request.
 */
export function showFailure(reason: unknown, prefix = '', options?: ToastOptions): undefined {
  const text = failureText(reason)
  if (!text) return undefined
  showToast(prefix + text, options)
  if (reason instanceof ApiError) reason.isReported = true
}

/** Handles errors that no other code has caught: shows the message of a failed request, and logs any other error. */
export function reportUnhandled(error: unknown) {
  if (!(error instanceof ApiError)) reportError(error)
  else if (!error.isReported) showFailure(error)
}
