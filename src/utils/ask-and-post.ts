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
  /**
   * The question that the user must confirm before the app sends the POST. A plain text is shown in a dialog with the
   * title "提示".
   */
  ask?: string | ModalOptions
  post(): Promise<Answer>
  /** The text of the loading overlay while the POST is in flight. Without this text, no overlay is shown. */
  loading?: string
  /** The text of the toast after a successful POST. The toast has a tick icon, unless `toast` sets another one. */
  done?: string | ((answer: Answer) => string | undefined)
  /**
   * The text of the toast after a failed POST. The app appends the reason: "结算失败：…". To write the whole text or to
   * open a dialog, pass a function.
   */
  failed?: string | ((reason: string) => string | ModalOptions)
  toast?: ToastOptions
  /**
   * Runs after a successful POST. Do not refetch the page's data here, because pages do that by themselves after a
   * POST.
   */
  after?(): unknown
}

/** The texts of the open confirmation dialogs, because a double tap must not open the same dialog twice. */
const open = new Set<string | undefined>()

/** Shows a dialog, unless the same one is already open. Resolves to true if the user confirms it. */
export async function askOnce(question: ModalOptions): Promise<boolean> {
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
    if (!(reason instanceof ApiError)) throw reason
    if (isAborted(reason)) return false
    const text = failureText(reason)
    const failureNotice = typeof failed === 'function' ? failed : () => [failed, text].filter(Boolean).join('：')
    const mayHaveSucceeded = reason.kind === 'unknown'
    const notice = mayHaveSucceeded ? { title: '提示', content: text } : failureNotice(text)
    if (typeof notice === 'object') {
      hideToast()
      void showModal({ ...notice, showCancel: false, stays: true })
    } else if (notice) showToast(notice, { ...toast, icon: 'none' })
    return false
  } finally {
    if (loading) hideLoading()
  }
  const text = typeof done === 'function' ? done(answer) : done
  if (text) showToast(text, { icon: 'success', ...toast })
  await after?.()
  return true
}
