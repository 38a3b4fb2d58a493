import { showToast, type ToastOptions } from '@/runtime'
import type { Row } from './types'

/** What a request prints that leaves nothing to tell the user. */
const ABORTED = 'request:fail abort'
const EXPIRED = 'token已过期'

/** How the server refuses a record that was deleted, and what the user reads in its place. */
const NO_SUCH_RECORD = 'No query results for model'
const GONE = '内容不存在或已被删除'

/** Refusals that the user can do something about: a quota is used up, a certification is missing. */
const ACTION_REQUIRED_CODES = [2005, 2006, 4024]

type FailureKind =
  /** The server has said no: nothing was done. */
  | 'refused'
  /** No answer came, or none that tells whether it was done. */
  | 'unanswered'
  /** A post whose answer was lost, and nothing tells whether it was done. */
  | 'unknown'
  /** The user has left the page that asked. */
  | 'left'
  /** It gave way to another one of its kind. */
  | 'replaced'
  /** The login that it was sent with no longer holds. */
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
    // A refusal for an expired token carries the new one, which nobody may read.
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

/** The text of a refusal: what its data says. */
export function reasonOf({ data, errMsg }: { data?: unknown; errMsg?: string }): string {
  const values = typeof data === 'object' ? Object.entries(data ?? {}) : data ? [['', data] as const] : []
  const pieces = values.filter(([key]) => !DEBUG_FIELDS.includes(key)).map(([, value]) => textOf(value))
  return [...pieces, errMsg].filter(Boolean).join('、') || '请求失败！'
}

/** The new token that a refusal for an expired one carries as its second piece. */
export const renewedToken = (reason: unknown) =>
  reason instanceof ApiError && reason.message === EXPIRED ? reasonOf(reason).split('、')[1] : undefined

/** There is nothing to show: the request was given up, or the login has ended under it. */
export const isAborted = (reason: unknown) => reason instanceof ApiError && reason.message === ABORTED

/** The record that was asked for is no longer there, and there is no use in trying again. */
export const isGone = (reason: unknown) => reason instanceof ApiError && reason.message === GONE

/** What the user can read of a failure. */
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
