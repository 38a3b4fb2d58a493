import { ref } from 'vue'
import { api, isAborted, type ApiError, type Flag, type Id } from '@/api'
import { showToast } from '@/runtime'
import { useReactionsStore } from '@/store'
import { requireLogin } from '@/utils'

/** The record that the user adds to their favourites or removes from them. To follow a person, use the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

/**
 * A record that the user can add to their favourites, or a post whose author they can follow. `is_bookmark` says
 * whether they have done so.
 */
export interface Bookmarkable {
  is_bookmark?: Flag
}

interface Outcome {
  done(isKept: boolean): unknown
  /** Called if the request has failed. `isKept` says whether the record was a favourite before the request. */
  failed(isKept: boolean, reason: unknown): unknown
}

/**
 * How often the user has changed their favourites. When this number changes, the page with the list of favourites
 * refetches the list.
 */
export const bookmarkChanges = ref(0)

/**
 * When the app posts a favourite, the server adds it, or removes it if it already exists. The message in the response
 * says which of the two has happened: "收藏成功" means added, "取消成功" means removed.
 */
const messageFor = (keep: boolean) => (keep ? '收藏成功' : '取消成功')

const bookmarkOf = (params: BookmarkParams) => ({ ...params, kind: 'bookmark' }) as const

/**
 * Adds a record to the favourites (`keep`) or removes it. The server can only toggle a favourite, and the app may not
 * know its current state, for example after a change on another phone. If the toggle has had the opposite effect, it is
 * sent again. This also makes a retry after a lost response safe.
 */
export async function setBookmark(params: BookmarkParams, keep: boolean) {
  const post = () => api.postBookmark({ ...params }, { background: true })
  const settle = useReactionsStore().applyOptimistically(bookmarkOf(params), Number(keep))
  let isDone = false
  try {
    let { message } = await post().catch((reason: ApiError) =>
      reason.kind === 'unanswered' ? post() : Promise.reject(reason),
    )
    if (message === messageFor(!keep)) ({ message } = await post())
    isDone = message === messageFor(keep)
    return { isDone, message }
  } finally {
    settle(isDone)
  }
}

/**
 * Returns the functions that a button needs to add a record to the favourites or to follow a person. While the request
 * after a tap is in flight, another tap only shows a toast, even on another page with the same record. Two requests at
 * once could undo each other, because the server can only toggle a favourite.
 */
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
