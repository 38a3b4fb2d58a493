import { api } from '@/api'
import type { PeerRecord } from '@/api/records/chat'
import type { ImConnection } from '@/platform/im'
import { customOf } from './reading'

/** The portal's record of a chat account. Somebody whom it does not know keeps the name and face that the chat has. */
export async function fetchPeer(nim: ImConnection, account: string): Promise<PeerRecord> {
  const [user = { account }] = await nim.getUsers([account])
  const { data: [known] = [] } = await api.getSearchUser({ yx_accid: account })
  // The portal's word counts more: people can write to their chat profile themselves.
  const account_type_title = known?.account_type_title || customOf(user).account_type
  return { nickname: user.nick, avatar: user.avatar, ...known, account_type_title }
}

/** Only those who serve clients have this line. */
export const servedText = ({ account_type, service_num }: PeerRecord) =>
  account_type && account_type !== 'member' ? `服务人数: ${service_num ?? 0}` : ''
