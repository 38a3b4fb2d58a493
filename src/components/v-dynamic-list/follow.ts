/*
 * Follows authors through the shared `bookmarkSwitch`, as bookmarks of type `users`. Both returned
 * functions take a post and must describe its author in the same way.
 */
import { failureText } from '@/api'
import type { MomentRecord } from '@/api/records/content'
import { bookmarkSwitch } from '@/mixin'
import { showModal, showToast } from '@/runtime'

/** Returns functions to follow the authors of posts. */
export function useFollow() {
  // The target is the post's `user_id`, not the post's own id.
  const author = ({ user_id }: MomentRecord) => ({ type: 'users', id: user_id })
  const { isKept, toggle } = bookmarkSwitch({
    done: (follows) => showToast(follows ? '关注成功' : '取消关注成功', { mask: true }),
    failed: (_, reason) => showModal({ title: '提示', content: `关注失败，原因：${failureText(reason)}`, stays: true }),
  })
  return {
    follow: (post: MomentRecord) => toggle(post, author(post)),
    isFollowed: (post: MomentRecord) => isKept(post, author(post)),
  }
}
