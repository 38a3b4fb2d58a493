import { ref } from 'vue'
import { api, type ApiError, type Id } from '@/api'
import { showToast } from '@/runtime'
import { requireLogin } from '@/utils'

/** What is kept among the favourites. To follow somebody is to keep them, with the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

interface Outcome {
  /** What the button says of now: it is kept. */
  was?: boolean
  done(message: string): unknown
  failed(reason: unknown): unknown
}

/** Counts what the switches have added and removed, for a list of favourites that lies below them. */
export const bookmarkChanges = ref(0)

/** How the server tells what a request has done. */
const ANSWERS = { added: '收藏成功', removed: '取消成功' }

/**
 * The switch behind every favourite and follow button. The same request adds and removes, so a second one would undo
 * the first: the switch is locked while its request runs. A button may be out of date, as for whoever has only just logged
 * in: a request that then did the opposite of what it says is followed by one that sets it right. So one whose answer is
 * lost can be sent again.
 */
export function bookmarkSwitch() {
  let locked = false

  return async function toggle(params: BookmarkParams, { was, done, failed }: Outcome) {
    if (!(await requireLogin())) return
    if (!params.id) return showToast('参数错误')
    if (locked) return showToast('数据提交中，请勿重复操作')
    locked = true
    const post = () => api.postBookmark({ ...params }, { quiet: true, background: true })
    const opposite = was === undefined ? undefined : ANSWERS[was ? 'added' : 'removed']
    await post()
      .catch((reason: ApiError) => (opposite && reason.kind === 'unanswered' ? post() : Promise.reject(reason)))
      .then((answer) => (opposite && answer.message === opposite ? post() : answer))
      .finally(() => (locked = false))
      .then(({ message }) => {
        bookmarkChanges.value++
        return done(String(message ?? ''))
      }, failed)
  }
}
