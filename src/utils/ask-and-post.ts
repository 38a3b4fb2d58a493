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
  /** A bare text is asked under the title "提示". Without a question it posts at once. */
  ask?: string | ModalOptions
  post(): Promise<Answer>
  /** A masked loading text of its own. */
  loading?: string
  /** The toast of a success, with a tick unless `toast` says otherwise. */
  done?: string | ((answer: Answer) => string | undefined)
  /**
   * What a refusal's toast says before the server's reason; or what is made of the reason, a text or a modal. Where
   * nobody knows whether it has failed, the reason says so.
   */
  failed?: string | ((reason: string) => string | ModalOptions)
  toast?: ToastOptions
  /** Follows a success. Lists and records of the page are read again by themselves. */
  after?(): unknown
}

/** The questions that are open, so that a double tap asks once. What is posted is sent once by itself. */
const open = new Set<string | undefined>()

async function askOnce(question: ModalOptions): Promise<boolean> {
  if (open.has(question.content)) return false
  open.add(question.content)
  return showModal(question).finally(() => open.delete(question.content))
}

/** Asks, posts, tells how it went, and goes on after a success. Resolves with whether it was one. */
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
    // A fault of our own is no refusal.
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
