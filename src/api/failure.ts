import { showToast, type ToastOptions } from '@/runtime'
import type { Row } from './types'

/** The error message of an aborted request. The user never sees this message. */
const ABORTED = 'request:fail abort'
const EXPIRED = 'token已过期'

/** The server's message for a deleted record. The user sees the text in `GONE` instead. */
const NO_SUCH_RECORD = 'No query results for model'
const GONE = '内容不存在或已被删除'

/**
 * The server's codes for refusals that the user can resolve. For example, their quota is used up and they can pay for
 * more, or they must first verify their identity.
 */
const ACTION_REQUIRED_CODES = [2005, 2006, 4024]

type FailureKind =
  /** The server has refused the request, so no data has changed. */
  | 'refused'
  /**
   * There was no usable response, for example because the device is offline or the server had an error. Do not assume
   * that nothing has changed: a POST with the option `background` may have taken effect.
   */
  | 'unanswered'
  /**
   * It is unknown whether a POST took effect, so the user has to check. Either the response was lost and the app could
   * not find the record that the POST should have created, or the user has stopped waiting for the response.
   */
  | 'unknown'
  /** The app has aborted the request, because the user has left the page. */
  | 'left'
  /** The app has aborted the request, because a newer request has replaced it. */
  | 'replaced'
  /** The user's session has ended, or the request needs a login. */
  | 'loginOver'

/** The error of a failed request. Its `message` is a text for the user. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  readonly code: number
  readonly data: unknown
  /**
   * True if the error needs no toast, because the user has already seen the message or the app itself has aborted the
   * request.
   */
  isReported: boolean

  constructor(
    readonly kind: FailureKind,
    message = ABORTED,
    answer: { code?: unknown; data?: unknown } = {},
  ) {
    // If the token has expired, the server's message contains the new token. The user must never see that token, so
    // replace the whole message.
    super(message.includes(EXPIRED) ? EXPIRED : message.includes(NO_SUCH_RECORD) ? GONE : message)
    this.code = Number(answer.code) || 0
    this.data = answer.data
    this.isReported = message === ABORTED
  }

  /**
   * The server's details about a refusal that the user can resolve, for example by paying. Undefined for any other
   * error. Forms show no message for such a refusal, because the page with the form has to show it.
   */
  get actionRequired(): Row | undefined {
    return ACTION_REQUIRED_CODES.includes(this.code) ? ((this.data ?? {}) as Row) : undefined
  }
}

const DEBUG_FIELDS = ['trace', 'line', 'file', 'exception']

const textOf = (value: unknown): string =>
  value && typeof value === 'object' ? Object.values(value).map(textOf).join(',') : String(value ?? '')

/**
 * Returns a text that tells the user why a request has failed. Joins all texts in the response's `data` and `errMsg`,
 * except debug information.
 */
export function reasonOf({ data, errMsg }: { data?: unknown; errMsg?: string }): string {
  const values = typeof data === 'object' ? Object.entries(data ?? {}) : data ? [['', data] as const] : []
  const pieces = values.filter(([key]) => !DEBUG_FIELDS.includes(key)).map(([, value]) => textOf(value))
  return [...pieces, errMsg].filter(Boolean).join('、') || '请求失败！'
}

/**
 * Returns the new token if the server has refused a request because the old one has expired. The refusal's `data`
 * contains two texts: the message and the new token.
 */
export const renewedToken = (reason: unknown) =>
  reason instanceof ApiError && reason.message === EXPIRED ? reasonOf(reason).split('、')[1] : undefined

/**
 * Whether the error has no message for the user, because the app has aborted the request or the user's session has
 * ended. Show nothing for such an error.
 */
export const isAborted = (reason: unknown) => reason instanceof ApiError && reason.message === ABORTED

/** Whether a request has failed because the requested record has been deleted. A retry would not help. */
export const isGone = (reason: unknown) => reason instanceof ApiError && reason.message === GONE

/** Returns the error's message for the user, or an empty string if the request was aborted. */
export const failureText = (reason: unknown) => (reason instanceof Error && !isAborted(reason) ? reason.message : '')

/**
 * Shows the error's message as a toast. The toast's text begins with `prefix`. Shows nothing if the request was
 * aborted.
 */
export function showFailure(reason: unknown, prefix = '', options?: ToastOptions): undefined {
  const text = failureText(reason)
  if (!text) return undefined
  showToast(prefix + text, options)
  if (reason instanceof ApiError) reason.isReported = true
}

/**
 * Handles errors that no other code has caught. Shows the message of a failed request to the user, and logs any other
 * error.
 */
export function reportUnhandled(error: unknown) {
  if (!(error instanceof ApiError)) reportError(error)
  else if (!error.isReported) showFailure(error)
}
