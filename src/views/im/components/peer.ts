import { computed, shallowRef, watchEffect } from 'vue'
import { api } from '@/api'
import type { PeerRecord } from '@/api/records/chat'
import { blockMixin } from '@/mixin'
import type { ImConnection } from '@/platform/im'
import { usePage } from '@/runtime'
import { onCatchUp, withReason } from './connection'
import { customOf } from './reading'

/**
 * Loads the data about a peer, and tries again when a lost connection is back. Sets the page's title to the peer's name.
 */
export function usePeer(nim: ImConnection, account: string) {
  const page = usePage()
  /** The peer's name and avatar in the chat service. */
  const named = shallowRef<PeerRecord>({})

  async function fetchProfile() {
    const [profile = { account }] = await withReason(nim.getUsers([account]))
    named.value = { nickname: profile.nick, avatar: profile.avatar }
    return profile
  }

  const peer = blockMixin<PeerRecord>(async () => {
    const requests = [fetchProfile(), api.getSearchUser({ yx_accid: account })] as const
    // If the portal fails first, wait for the name. Otherwise, the peer's card would disappear for a moment.
    await Promise.allSettled(requests)
    const [profile, { data: [known] = [] }] = await Promise.all(requests)
    // Prefer the portal's data, because users can write anything into their chat profile.
    const account_type_title = known?.account_type_title || customOf(profile).account_type
    return { ...(known ?? named.value), account_type_title }
  })
  // Without an id, the data is not from the portal.
  onCatchUp(() => peer.data?.id ?? peer.refetch())

  /** The portal's record. Until it is there, only the name and avatar from the chat service. */
  const person = computed(() => peer.data ?? named.value)
  watchEffect(() => person.value.nickname && page.setTitle(person.value.nickname))
  return { peer, person }
}

/** Returns a text with the number of clients that a person has served; empty for members. */
export const servedText = ({ account_type, service_num }: PeerRecord) =>
  account_type && account_type !== 'member' ? `服务人数: ${service_num ?? 0}` : ''
