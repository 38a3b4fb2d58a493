import { reactive } from 'vue'
import { failureText, isAborted } from '@/api'
import type { MomentRecord } from '@/api/records/content'
import { bookmarkSwitch } from '@/mixin'
import { showModal, showToast } from '@/runtime'
import { isOn } from '@/utils'

/** The server words its answer for a favourite. */
const OUTCOMES: Partial<Record<string, { followed: boolean; text: string }>> = {
  收藏成功: { followed: true, text: '关注成功' },
  取消成功: { followed: false, text: '取消关注成功' },
}

/** Following the authors of a feed. One answer marks all posts of that author. */
export function useFollow(posts: () => readonly MomentRecord[]) {
  const toggle = bookmarkSwitch()
  /** By record: the marks outlast a further page, and give way to the server's when the posts are loaded anew. */
  const marks = reactive(new WeakMap<MomentRecord, boolean>())

  function follow({ user_id }: MomentRecord) {
    return toggle(
      { id: user_id, type: 'users' },
      {
        done(message) {
          const outcome = OUTCOMES[message]
          showToast(outcome?.text ?? message, { mask: true })
          if (!outcome) return
          for (const post of posts()) if (post.user_id === user_id) marks.set(post, outcome.followed)
        },
        failed: (reason) =>
          isAborted(reason) ||
          showModal({ title: '提示', content: `关注失败，原因：${failureText(reason)}`, stays: true }),
      },
    )
  }

  return { follow, isFollowed: (post: MomentRecord) => marks.get(post) ?? isOn(post.is_bookmark) }
}
