import { watchEffect } from 'vue'
import { api } from '@/api'
import type { PeerRecord } from '@/api/records/chat'
import { blockMixin } from '@/mixin'
import type { ImConnection } from '@/platform/im'
import { usePage } from '@/runtime'
import { onCatchUp, withReason } from './connection'
import { customOf } from './reading'

/** Loads the portal's record of a chat account. If there is none, returns the name and avatar from the chat service. */
async function fetchPeer(nim: ImConnection, account: string): Promise<PeerRecord> {
  const [[profile = { account }], { data: [known] = [] }] = await Promise.all([
    withReason(nim.getUsers([account])),
    api.getSearchUser({ yx_accid: account }),
  ])
  // Prefer the portal's data, because users can write anything into their chat profile.
  const account_type_title = known?.account_type_title || customOf(profile).account_type
  return { ...(known ?? { nickname: profile.nick, avatar: profile.avatar }), account_type_title }
}

/**
 * Loads the data about a peer, and tries again when a lost connection is back. Sets the page's title to the peer's name.
 */
export function usePeer(nim: ImConnection, account: string) {
  const page = usePage()
  const peer = blockMixin(() => fetchPeer(nim, account))
  onCatchUp(() => peer.data ?? peer.load())
  watchEffect(() => peer.data?.nickname && page.setTitle(peer.data.nickname))
  return peer
}

/** Returns a text with the number of clients that a person has served; empty for members. */
export const servedText = ({ account_type, service_num }: PeerRecord) =>
  account_type && account_type !== 'member' ? `服务人数: ${service_num ?? 0}` : ''
