import { reactive } from 'vue'
import { api, ApiError, showFailure, type Id, type Params } from '@/api'
import type { Likeable } from '@/api/records/parts'
import { showToast } from '@/runtime'
import { isOn, requireLogin } from '@/utils'

export type LikeTarget = Likeable & { id?: Id }

interface VoteOptions {
  /** The kind that is liked: "comments", "news", "adviser_trends", "users". */
  voteModels: string
  /** The record's field that holds the count. */
  voteField?: string
  voteText?: string
  voteTextEnd?: string
  /** The count to show has changed: a like was sent, or it was refused and taken back. */
  voteUpdate?(count: number): void
  voteComplete?(): void
}

const voteToast = (text: string) => showToast(text, { duration: 1000 })

/** The server counts nobody twice. So a like whose answer is lost is sent again, and a refusal then says that it is there. */
async function postLike(like: Params) {
  try {
    await api.postVote(like)
  } catch (reason) {
    if ((reason as ApiError).kind !== 'unanswered') throw reason
    await api.postVote(like).catch((second: ApiError) => second.kind === 'refused' || Promise.reject(second))
  }
}

/** The like button. A like shows at once, counts once, and is taken back when the server refuses it. */
export function vote(options: VoteOptions) {
  const { voteField = 'likes', voteText = '亲，感谢您的参与', voteTextEnd = '亲，您已参与点赞' } = options
  /** The new count of every record whose like is on its way, by id. */
  const voteData = reactive(new Map<Id | undefined, number>())

  const isVote = (record: LikeTarget) => isOn(record.auth_is_like) || voteData.has(record.id)
  const voteNumber = (record: LikeTarget) =>
    voteData.get(record.id) ?? (Number(record[voteField as keyof LikeTarget]) || 0)

  async function like(record: LikeTarget) {
    if (!(await requireLogin({ title: '温馨提示', content: '点赞需要登录，是否立即登录?' }))) return
    if (!options.voteModels) return voteToast('请设置类型')
    if (!record.id) return voteToast('请设置数据id')
    if (isVote(record)) return voteToast(voteTextEnd)

    const before = voteNumber(record)
    voteData.set(record.id, before + 1)
    options.voteUpdate?.(before + 1)
    try {
      await postLike({ type: options.voteModels, id: record.id })
    } catch (reason) {
      options.voteUpdate?.(before)
      return reason instanceof ApiError && reason.kind === 'refused' ? voteToast(voteTextEnd) : showFailure(reason)
    } finally {
      voteData.delete(record.id)
    }
    // Kept in the record, so that a reload brings the server's count.
    Object.assign(record, { auth_is_like: true, [voteField]: before + 1 })
    voteToast(voteText)
    options.voteComplete?.()
  }

  return { vote: like, isVote, voteNumber }
}
