import { ref } from 'vue'
import { api, isAborted, type ApiError, type Flag, type Id } from '@/api'
import { showToast } from '@/runtime'
import { useReactionsStore } from '@/store'
import { requireLogin } from '@/utils'

/** What is kept among the favourites. To follow somebody is to keep them, with the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

/** A record that says whether it, or somebody it tells of, is kept. */
export interface Bookmarkable {
  is_bookmark?: Flag
}

interface Outcome {
  done(isKept: boolean): unknown
  /** It stays as it was. */
  failed(isKept: boolean, reason: unknown): unknown
}

/** Counts what the switches have added and removed, for a list of favourites that lies below them. */
export const bookmarkChanges = ref(0)

/** How the server tells what a request has done. */
const answerTo = (keep: boolean) => (keep ? '收藏成功' : '取消成功')

const bookmarkOf = (params: BookmarkParams) => ({ ...params, kind: 'bookmark' }) as const

/**
 * Adds to the favourites, or removes from them. The same request does both, and the button may be out of date, as after
 * a change on another phone: a request that then did the opposite of what it says is followed by one that sets it
 * right. So one whose answer is lost can be sent again.
 */
export async function setBookmark(params: BookmarkParams, keep: boolean) {
  const post = () => api.postBookmark({ ...params }, { background: true })
  const settle = useReactionsStore().applyOptimistically(bookmarkOf(params), Number(keep))
  let isDone = false
  try {
    let { message } = await post().catch((reason: ApiError) =>
      reason.kind === 'unanswered' ? post() : Promise.reject(reason),
    )
    if (message === answerTo(!keep)) ({ message } = await post())
    isDone = message === answerTo(keep)
    return { isDone, message }
  } finally {
    settle(isDone)
  }
}

/** What is behind every favourite and follow button. A second tap waits until the first is settled, on whatever page. */
export function bookmarkSwitch({ done, failed }: Outcome) {
  const reactions = useReactionsStore()
  const isKept = (record: Bookmarkable, params: BookmarkParams) =>
    reactions.stateOf(record, bookmarkOf(params)).times > 0

  async function toggle(record: Bookmarkable, params: BookmarkParams) {
    const was = isKept(record, params)
    if (!(await requireLogin())) return
    if (!params.id) return showToast('参数错误')
    if (reactions.isInFlight(bookmarkOf(params))) return showToast('数据提交中，请勿重复操作')
    try {
      const { isDone, message } = await setBookmark(params, !was)
      if (!isDone) return showToast(message, { mask: true })
    } catch (reason) {
      return isAborted(reason) || failed(was, reason)
    }
    bookmarkChanges.value++
    return done(!was)
  }

  return { isKept, toggle }
}
