import { ApiError, failureText, isAborted } from '@/api'
import { hideToast, showLoading, showModal, showToast, type ModalOptions, type ToastOptions } from '@/runtime'

interface Errand<Answer> {
  /** A bare text is asked under the title "提示". Without a question it posts at once. */
  ask?: string | ModalOptions
  post(): Promise<Answer>
  /** A masked loading text of its own. */
  loading?: string
  /** The toast of a success, with a tick unless `toast` says otherwise. */
  done?: string | ((answer: Answer) => string | undefined)
  /** The toast of a refusal, in place of the server's reason; or a modal that tells it. */
  failed?: string | ((reason: string) => string | ModalOptions)
  toast?: ToastOptions
  /** Follows a success; mostly the page's `reLoad`. */
  after?(): unknown
}

/** The questions that are open or being carried out, so that a double tap asks and posts once. */
const underWay = new Set<string | undefined>()

/** Asks, posts, tells how it went, and goes on after a success. Resolves with whether it was one. */
export async function askAndPost<Answer>(errand: Errand<Answer>): Promise<boolean> {
  const { ask, post, loading, done, failed, toast, after } = errand
  const question = typeof ask === 'string' ? { title: '提示', content: ask } : ask
  if (underWay.has(question?.content)) return false
  underWay.add(question?.content)
  let answer: Answer
  try {
    if (question && !(await showModal(question))) return false
    const posting = post()
    if (loading) showLoading(loading, { mask: true })
    answer = await posting
  } catch (reason) {
    // A fault of our own is no refusal.
    if (!(reason instanceof ApiError)) throw reason
    if (isAborted(reason)) return false
    const text = failureText(reason)
    const told = typeof failed === 'function' ? failed(text) : (failed ?? text)
    if (typeof told === 'object') {
      hideToast()
      void showModal(told)
    } else if (told) showToast(told, { ...toast, icon: 'none' })
    return false
  } finally {
    underWay.delete(question?.content)
  }
  const text = typeof done === 'function' ? done(answer) : done
  if (text) showToast(text, { icon: 'success', ...toast })
  await after?.()
  return true
}
