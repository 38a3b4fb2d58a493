import { api } from '@/api'
import type { PeerRecord } from '@/api/records/chat'
import type { ImConnection } from '@/platform/im'
import { customOf } from './reading'

/** Loads the portal's record of a chat account. If there is none, returns the name and avatar from the chat service. */
export async function fetchPeer(nim: ImConnection, account: string): Promise<PeerRecord> {
  const [user = { account }] = await nim.getUsers([account])
  const { data: [known] = [] } = await api.getSearchUser({ yx_accid: account })
  // Prefer the portal's data, because users can change their chat profile themselves.
  const account_type_title = known?.account_type_title || customOf(user).account_type
  return { nickname: user.nick, avatar: user.avatar, ...known, account_type_title }
}

/** Returns a text with the number of clients that a person has served; empty for members. */
export const servedText = ({ account_type, service_num }: PeerRecord) =>
  account_type && account_type !== 'member' ? `服务人数: ${service_num ?? 0}` : ''
