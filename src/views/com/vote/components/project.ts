import { api, failureText, isAborted } from '@/api'
import type { VoteObjectRecord, VoteProjectRecord } from '@/api/records/vote'
import { blockMixin, type Block } from '@/mixin'
import { onShow, showModal, usePage } from '@/runtime'
import { useMarksStore } from '@/store'

/** Tells a failed request in a modal, and passes the failure on. */
export const toldAs = (title: string) => (reason: unknown) => {
  if (!isAborted(reason)) void showModal({ title, content: failureText(reason), showCancel: false })
  return Promise.reject(reason)
}

/** The vote that the page's query names. Votes and entries are added on the pages above, so each return counts anew. */
export function useVoteProject() {
  const { id = '' } = usePage().query
  const project: Block<VoteProjectRecord> = blockMixin(async () => {
    const asked = api.getVoteObjectDetail(id)
    return (await (project.data ? asked : asked.catch(toldAs('活动请求错误')))).data
  })
  onShow(project.refetch)
  return project
}

export const voteFor = ({ id }: VoteObjectRecord) => ({ deed: 'vote', id }) as const

/** A candidate with the votes that the user has given since it was read. */
export const withOwnVotes = (candidate: VoteObjectRecord) => useMarksStore().laidOver(candidate, voteFor(candidate))
