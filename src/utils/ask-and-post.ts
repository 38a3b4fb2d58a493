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
  /** The question before the POST. A plain text gets the title "提示". */
  ask?: string | ModalOptions
  post(): Promise<Answer>
  /** The text of the loading overlay. */
  loading?: string
  /** The toast after a success. It has a tick, unless `toast` overrides it. */
  done?: string | ((answer: Answer) => string | undefined)
  /**
   * The text before the server's reason in the toast after a refusal, or a function that returns a text or a dialog.
   * Not used if it is unknown whether the POST took effect: the user then sees that.
   */
  failed?: string | ((reason: string) => string | ModalOptions)
  toast?: ToastOptions
  /** Runs after a success. Lists, blocks and detail pages refetch by themselves. */
  after?(): unknown
}

/** The open questions, so that a double tap asks only once. */
const open = new Set<string | undefined>()

async function askOnce(question: ModalOptions): Promise<boolean> {
  if (open.has(question.content)) return false
  open.add(question.content)
  return showModal(question).finally(() => open.delete(question.content))
}

/** Asks the user, sends a POST, and shows its outcome. Resolves to whether it succeeded. */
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
    // An error in the app, not a failed request.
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
