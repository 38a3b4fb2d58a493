import { api, failureText, isAborted } from '@/api'
import { sideLoad } from '@/mixin'
import { showModal, usePage } from '@/runtime'

/** Tells a failed request in a modal, and passes the failure on. */
export const toldAs = (title: string) => (reason: unknown) => {
  if (!isAborted(reason)) void showModal({ title, content: failureText(reason), showCancel: false })
  return Promise.reject(reason)
}

/** The vote that the page's query names. */
export function useVoteProject() {
  const { id = '' } = usePage().query
  return sideLoad(() => api.getVoteObjectDetail(id).catch(toldAs('活动请求错误')))
}
