import { api, ApiError, failureText, isAborted, type Id } from '@/api'
import { showToast } from '@/runtime'

/** Posts a comment. If that fails, shows why and rejects, so that `v-comment` restores the text in its input field. */
export async function postComment(comment: { content: string; object_type?: string; object_id?: Id; pid?: Id }) {
  try {
    await api.postCommentCreate(comment)
    showToast('你的评论将在审核通过后展示', { icon: 'success', mask: true })
  } catch (reason) {
    const isUnknown = reason instanceof ApiError && reason.kind === 'unknown'
    if (!isAborted(reason)) showToast([isUnknown ? '' : '评论回复失败', failureText(reason)].filter(Boolean).join('，'))
    throw reason
  }
}
