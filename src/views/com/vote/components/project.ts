import { api, failureText, type ApiError } from '@/api'
import type { VoteObjectRecord, VoteProjectRecord } from '@/api/records/vote'
import { blockMixin, type Block } from '@/mixin'
import { onShow, showModal, usePage } from '@/runtime'
import { useReactionsStore } from '@/store'

/** Shows a failed request in a modal, and rejects with it. */
export const rejectWithModal = (title: string) => (reason: ApiError) => {
  if (!reason.isReported) void showModal({ title, content: failureText(reason), showCancel: false })
  reason.isReported = true
  return Promise.reject(reason)
}

/** Loads the vote from the page's query. Refetched at each return, because pages above add votes and candidates. */
export function useVoteProject() {
  const { id = '' } = usePage().query
  const project: Block<VoteProjectRecord> = blockMixin(async () => {
    const asked = api.getVoteObjectDetail(id)
    return (await (project.data ? asked : asked.catch(rejectWithModal('活动请求错误')))).data
  })
  onShow(project.refetch)
  return project
}

export const voteFor = ({ id }: VoteObjectRecord) => ({ kind: 'vote', id }) as const

/** Returns a candidate with the votes that the user has given since the record was requested. */
export const withOwnVotes = (candidate: VoteObjectRecord) =>
  useReactionsStore().withOwnReaction(candidate, voteFor(candidate))
