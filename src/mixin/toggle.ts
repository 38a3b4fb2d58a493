import { ref } from 'vue'
import { api, isAborted, type ApiError, type Flag, type Id } from '@/api'
import { showToast } from '@/runtime'
import { useReactionsStore } from '@/store'
import { requireLogin } from '@/utils'

/** The target of a favourite. Following somebody is a favourite with the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

/** A record with the favourite state of itself or of its user. */
export interface Bookmarkable {
  is_bookmark?: Flag
}

interface Outcome {
  done(isKept: boolean): unknown
  /** Called if the state has not changed. */
  failed(isKept: boolean, reason: unknown): unknown
}

/** The number of changes to the favourites. The list of favourites watches it to refetch. */
export const bookmarkChanges = ref(0)

/** The server's messages for an added and a removed favourite. */
const answerTo = (keep: boolean) => (keep ? '收藏成功' : '取消成功')

const bookmarkOf = (params: BookmarkParams) => ({ ...params, kind: 'bookmark' }) as const

/**
 * Adds or removes a favourite. The server only has a toggle, and the button may be stale, for example after a change on
 * another phone. If the toggle did the opposite, it is sent again. So it is safe to retry after a lost response.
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

/**
 * Used by all favourite and follow buttons. While a request for the same target is in flight, further taps show a
 * toast.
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
