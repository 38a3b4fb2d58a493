import { showToast, type ToastOptions } from '@/runtime'
import type { ResponseRecord, Row } from './types'

/** The server's messages for an expired token and for a deleted record. */
const EXPIRED = 'token已过期'
const NO_SUCH_RECORD = 'No query results for model'
/** Begins the message of a failed database query, which also contains the query. */
const DATABASE_ERROR = 'SQLSTATE'
const NO_REASON = '请求失败！'

/**
 * Whether a text explains a refusal. The messages of a crashed server are in English, or contain a database query. A text
 * such as "validation.captcha_api" is a refusal that the server has not translated.
 */
export const isReason = (text: string) => /\p{Script=Han}|^validation\./u.test(text) && !text.includes(DATABASE_ERROR)

/** The server's codes for refusals that the user can resolve, for example by paying or by verifying their identity. */
const ACTION_REQUIRED_CODES = [2005, 2006, 4024]

type FailureKind =
  /** The server has refused the request, so no data has changed. */
  | 'refused'
  /** No usable response, for example because the device was offline. */
  | 'unanswered'
  /** A POST may have taken effect, but its response was lost or an error, or the user has stopped waiting for it. */
  | 'unknown'
  /** Aborted, because the user has left the page. */
  | 'left'
  /** Aborted, because a newer request has replaced this one. */
  | 'replaced'
  /** The user's session has ended, or the request needs a login. */
  | 'loginOver'

/** The body of a response that reports a failure. Without a response, `errMsg` says why. */
export type FailureAnswer = Partial<ResponseRecord<unknown>> & {
  /** The messages about invalid values, by field. A response with this field may have no `status` and no `data`. */
  errors?: unknown
  errMsg?: string
  /** The HTTP status of the response. */
  statusCode?: number
}

/** The error of a failed request. Its `message` is a text for the user. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  readonly code: number
  readonly data: unknown
  readonly statusCode?: number
  /** Whether the server has responded with a reason: a text for the user, or a code for `actionRequired`. */
  readonly hasReason: boolean
  /** True if the user never sees this error, for example because the app has aborted the request. */
  readonly isSilent: boolean
  /** True if the error needs no toast, because it is silent or the user has already seen it. */
  isReported: boolean

  /** Creates an error. Without a message, it is silent. */
  constructor(
    readonly kind: FailureKind,
    message?: string,
    answer: FailureAnswer = {},
  ) {
    super(message ?? 'request:fail abort')
    this.code = Number(answer.code) || 0
    this.data = answer.data
    this.statusCode = answer.statusCode
    this.hasReason = answer.status === 'error' && (message !== NO_REASON || !!this.actionRequired)
    this.isReported = this.isSilent = message === undefined
  }

  /** Set if the server wants the user to do something else first, for example to pay a fee. */
  get actionRequired(): Row | undefined {
    return ACTION_REQUIRED_CODES.includes(this.code) ? ((this.data ?? {}) as Row) : undefined
  }
}

const DEBUG_FIELDS = ['trace', 'line', 'file', 'exception']

const textOf = (value: unknown): string =>
  value && typeof value === 'object' ? Object.values(value).map(textOf).join(',') : String(value ?? '')

/** Returns the texts in the data of a response, except debug information. */
function textsIn(data: unknown): string[] {
  const fields = data && typeof data === 'object' ? Object.entries(data) : [['', data] as const]
  return fields.flatMap(([name, value]) => (DEBUG_FIELDS.includes(name) ? [] : textOf(value) || []))
}

/** Returns the error message for the user. */
export function reasonOf({ code, message, data, errors, errMsg, statusCode = 0 }: FailureAnswer): string {
  // With these codes, `data` may also contain the id and the type of a record.
  const isActionRequired = ACTION_REQUIRED_CODES.includes(Number(code))
  const texts = isActionRequired ? [(data as Row | null)?.message || message] : [...textsIn(data ?? errors), errMsg]
  const reason = texts.filter(Boolean).join('、')
  // The text after this message is the new token, which the user must never see.
  if (reason.includes(EXPIRED)) return EXPIRED
  if (reason.includes(NO_SUCH_RECORD)) return '内容不存在或已被删除'
  const hasCrashed = reason.includes(DATABASE_ERROR) || (statusCode >= 500 && !isReason(reason))
  return hasCrashed || !reason ? NO_REASON : reason
}

/** When the server refuses an expired token, it may send a new one. Returns this new token. */
export function renewedToken(reason: unknown): string | undefined {
  const [message, newToken] = reason instanceof ApiError ? textsIn(reason.data) : []
  return message?.includes(EXPIRED) ? newToken : undefined
}

/** Whether the user need not see this error. The name refers to the most common case, an aborted request. */
export const isAborted = (reason: unknown) => reason instanceof ApiError && reason.isSilent

/** Whether the requested record has been deleted. A retry would not help. */
export const isGone = (reason: unknown) =>
  reason instanceof ApiError && textsIn(reason.data).some((text) => text.includes(NO_SUCH_RECORD))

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
