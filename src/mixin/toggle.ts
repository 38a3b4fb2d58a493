import { ref } from 'vue'
import { api, isAborted, type ApiError, type Flag, type Id } from '@/api'
import { showToast } from '@/runtime'
import { useReactionsStore } from '@/store'
import { requireLogin } from '@/utils'

/** A record that the user can add to their favourites. A person whom they follow is a favourite of the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

export interface Bookmarkable {
  /** Whether the record is one of the user's favourites. For a post, whether the user follows its author. */
  is_bookmark?: Flag
}

interface Outcome {
  /** Called after a success. `isKept` says whether the record is a favourite now. */
  done(isKept: boolean): unknown
  /** Called after an error. `wasKept` says whether the record was a favourite before, and therefore still is. */
  failed(wasKept: boolean, reason: unknown): unknown
}

/** How often the user has changed their favourites. When this changes, the list of favourites is refetched. */
export const bookmarkChanges = ref(0)

/** The server's message after it has added a favourite. */
const ADDED = '收藏成功'
/** The server's message after it has removed a favourite. */
const REMOVED = '取消成功'

const bookmarkOf = (params: BookmarkParams) => ({ ...params, kind: 'bookmark' }) as const

/** Adds a record to the favourites if `keep` is true, and removes it if `keep` is false. */
export async function setBookmark(params: BookmarkParams, keep: boolean) {
  const [expected, opposite] = keep ? [ADDED, REMOVED] : [REMOVED, ADDED]
  const postToggle = () => api.postBookmark({ ...params }, { background: true })
  const settle = useReactionsStore().applyOptimistically(bookmarkOf(params), Number(keep))
  let isDone = false
  try {
    let { message } = await postToggle().catch((reason: ApiError) =>
      reason.kind === 'unanswered' ? postToggle() : Promise.reject(reason),
    )
    // The server can only toggle a favourite. If it has removed the record instead of adding it, or the other way round,
    // toggle again.
    if (message === opposite) ({ message } = await postToggle())
    isDone = message === expected
    return { isDone, message }
  } finally {
    settle(isDone)
  }
}

/** Returns the functions of a button that adds a record to the favourites or follows a person. */
export function bookmarkSwitch({ done, failed }: Outcome) {
  const reactions = useReactionsStore()
  const isKept = (record: Bookmarkable, params: BookmarkParams) =>
    reactions.stateOf(record, bookmarkOf(params)).times > 0

  async function toggle(record: Bookmarkable, params: BookmarkParams) {
    const wasKept = isKept(record, params)
    if (!(await requireLogin())) return
    if (!params.id) return showToast('参数错误')
    // Two toggles at once could undo each other.
    if (reactions.isInFlight(bookmarkOf(params))) return showToast('数据提交中，请勿重复操作')
    try {
      const { isDone, message } = await setBookmark(params, !wasKept)
      if (!isDone) return showToast(message, { mask: true })
    } catch (reason) {
      return isAborted(reason) || failed(wasKept, reason)
    }
    bookmarkChanges.value++
    return done(!wasKept)
  }

  return { isKept, toggle }
}
