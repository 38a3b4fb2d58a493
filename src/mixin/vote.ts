import { api, ApiError, isGone, showFailure, type Id, type Params } from '@/api'
import { showToast } from '@/runtime'
import { useReactionsStore } from '@/store'
import { requireLogin } from '@/utils'

/** A record that users can like, such as a comment. */
export interface LikeTarget {
  id?: Id
}

const voteToast = (text: string) => showToast(text, { duration: 1000 })

function isAlreadyLiked(reason: unknown) {
  const isRefused = reason instanceof ApiError && reason.kind === 'refused'
  const isDeleted = isGone(reason)
  // Apart from likes for deleted records, the server only refuses second likes.
  return isRefused && !isDeleted
}

/** Sends a like, and once more if the response is lost. The server counts only one like by each user. */
async function postLike(like: Params) {
  try {
    await api.postVote(like)
  } catch (reason) {
    if ((reason as ApiError).kind !== 'unanswered') throw reason
    await api.postVote(like).catch((second) => isAlreadyLiked(second) || Promise.reject(second))
  }
}

/**
 * Creates the functions for likes of one type of record, such as "comments". Despite their names, these functions have
 * nothing to do with the votes in contests.
 */
export function vote(voteModels: string) {
  const reactions = useReactionsStore()
  const likeOf = ({ id }: LikeTarget) => ({ kind: 'like', type: voteModels, id }) as const
  const isVote = (record: LikeTarget) => reactions.stateOf(record, likeOf(record)).times > 0

  async function like(record: LikeTarget) {
    if (!(await requireLogin({ title: '温馨提示', content: '点赞需要登录，是否立即登录?' }))) return
    if (!voteModels) return voteToast('请设置类型')
    if (!record.id) return voteToast('请设置数据id')
    if (isVote(record)) return voteToast('亲，您已参与点赞')

    const settle = reactions.applyOptimistically(likeOf(record), 1)
    try {
      await postLike({ type: voteModels, id: record.id })
    } catch (reason) {
      settle(false)
      return isAlreadyLiked(reason) ? voteToast('亲，您已参与点赞') : showFailure(reason)
    }
    settle(true)
    voteToast('亲，感谢您的参与')
  }

  return { vote: like, isVote, voteNumber: (record: LikeTarget) => reactions.stateOf(record, likeOf(record)).total }
}
