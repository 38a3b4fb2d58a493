import { send } from '@/platform/http'
import { ApiError } from './failure'
import type { Userinfo } from './records/user'
import type { ResponseRecord } from './types'
import { apiUrl } from './url'

/** Fetches the profile of the user to whom `token` belongs, without logging that user in. */
export async function profileOf(token: string): Promise<Userinfo> {
  // Do not use `request` here, because a refusal would end the session of the logged-in user.
  const { data } = await send({ url: apiUrl('user/profile'), header: { Authorization: `Bearer ${token}` } }).report
  const answer = data as Partial<ResponseRecord<Userinfo>> | undefined
  if (answer?.status !== 'success' || !answer.data) throw new ApiError('unanswered', '用户信息获取失败')
  return answer.data
}
