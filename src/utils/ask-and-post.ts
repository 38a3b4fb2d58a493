import { ApiError, failureText, isAborted } from '@/api'
import {
  hideLoading,
  hideToast,
  showLoading,
  showModal,
  showToast,
  type ModalOptions,
  type ToastOptions,
} from '@/runtime'

interface Errand<Answer> {
  /** The question that the user must confirm before the POST. A plain text is shown with the title "提示". */
  ask?: string | ModalOptions
  post(): Promise<Answer>
  /** The text of the loading overlay. */
  loading?: string
  /** The text of the toast after a success. The toast has a tick icon, unless `toast` sets another one. */
  done?: string | ((answer: Answer) => string | undefined)
  /**
   * Shown if the POST fails: the text before the reason in a toast, or a function that turns the reason into a toast
   * text or a dialog. Not used if the response was lost, because the POST may still have taken effect. The user is then
   * told that the outcome is unknown.
   */
  failed?: string | ((reason: string) => string | ModalOptions)
  toast?: ToastOptions
  /** Runs after a success. Pages refetch their data by themselves, so do not do that here. */
  after?(): unknown
}

/** The texts of the questions that are shown now. A double tap must not ask the same question twice. */
const open = new Set<string | undefined>()

async function askOnce(question: ModalOptions): Promise<boolean> {
  if (open.has(question.content)) return false
  open.add(question.content)
  return showModal(question).finally(() => open.delete(question.content))
}

/** Asks the user to confirm, sends a POST, and shows its outcome. Resolves to whether the POST succeeded. */
export async function askAndPost<Answer>(errand: Errand<Answer>): Promise<boolean> {
  const { ask, post, loading, done, failed, toast, after } = errand
  const question = typeof ask === 'string' ? { title: '提示', content: ask } : ask
  if (question && !(await askOnce(question))) return false
  let answer: Answer
  try {
    const posting = post()
    if (loading) showLoading(loading, { mask: true })
    answer = await posting
  } catch (reason) {
    // Any other error is a fault in the app, not a failed request.
    if (!(reason instanceof ApiError)) throw reason
    if (isAborted(reason)) return false
    const text = failureText(reason)
    const refusal = typeof failed === 'function' ? failed : () => [failed, text].filter(Boolean).join('：')
    const told = reason.kind === 'unknown' ? { title: '提示', content: text } : refusal(text)
    if (typeof told === 'object') {
      hideToast()
      void showModal({ ...told, showCancel: false, stays: true })
    } else if (told) showToast(told, { ...toast, icon: 'none' })
    return false
  } finally {
    if (loading) hideLoading()
  }
  const text = typeof done === 'function' ? done(answer) : done
  if (text) showToast(text, { icon: 'success', ...toast })
  await after?.()
  return true
}
