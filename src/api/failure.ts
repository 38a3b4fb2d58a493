import { ABORTED } from '@/platform/http'
import { showToast, type Page, type ToastOptions } from '@/runtime'
import { watchForInterruption } from './request'

const EXPIRED = 'token已过期'

/** The failure is handled already; nothing is to be shown. */
export const isAborted = (reason: unknown) => typeof reason === 'string' && reason.includes(ABORTED)

/** The new token that a refusal for an expired one carries as its second piece. */
export const renewedToken = (reason: unknown) =>
  typeof reason === 'string' && reason.includes(EXPIRED) ? reason.split('、')[1] : undefined

/** What of a reason can be shown to the user: nothing of an abort or a record, never a token. */
export function failureText(reason: unknown): string {
  if (typeof reason !== 'string' || isAborted(reason)) return ''
  return renewedToken(reason) ? EXPIRED : reason
}

/** Toasts a failure, after `prefix`, unless there is nothing to show of it. */
export function showFailure(reason: unknown, prefix = '', options?: ToastOptions) {
  const text = failureText(reason)
  if (text) showToast(prefix + text, options)
}

/** Runs a load for a page. When navigation aborts it, it runs again once the user is back. */
export async function resumable<Result>(page: Page, load: () => Promise<Result>): Promise<Result> {
  const isInterruption = watchForInterruption()
  try {
    return await load()
  } catch (reason) {
    if (!isInterruption(reason)) throw reason
    await page.whenShown()
    return resumable(page, load)
  }
}
