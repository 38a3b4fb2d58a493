import { ref } from 'vue'
import { api, type Id } from '@/api'
import { showToast } from '@/runtime'
import { requireLogin } from '@/utils'

/** What is kept among the favourites. To follow somebody is to keep them, with the type "users". */
export interface BookmarkParams {
  type?: string
  id?: Id
}

interface Outcome {
  done(message: string): unknown
  failed(reason: unknown): unknown
}

/** Counts what the switches have added and removed, for a list of favourites that lies below them. */
export const bookmarkChanges = ref(0)

/**
 * The switch behind every favourite and follow button. The same request adds and removes, so a second one would undo
 * the first: the switch is locked while its request runs.
 */
export function bookmarkSwitch() {
  let locked = false

  return async function toggle(params: BookmarkParams, { done, failed }: Outcome) {
    if (!requireLogin()) return
    if (!params.id) return showToast('参数错误')
    if (locked) return showToast('数据提交中，请勿重复操作')
    locked = true
    await api
      .postBookmark({ ...params }, { quiet: true, background: true, keep: true })
      .finally(() => (locked = false))
      .then(({ message }) => {
        bookmarkChanges.value++
        return done(String(message ?? ''))
      }, failed)
  }
}
