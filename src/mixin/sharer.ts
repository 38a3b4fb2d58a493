/** The sharer is the user who has shared the link to a page. The page shows this user as the contact. */
import { api, isGone } from '@/api'
import type { ShareUserData } from '@/api/records/user'
import { onLoad, usePage, type Page } from '@/runtime'
import { useSharerStore } from '@/store'
import { shareAccountTypes } from '@/utils'
import { blockMixin, type Block } from './block'
import { resumable } from './resumable'

async function loadSharer(host: Page, share_from: string): Promise<ShareUserData | undefined> {
  const { spm = '', user_id } = host.query
  const ask = () => resumable(host, () => api.getShareUser(share_from))
  // Retry a failed request once, because the page would otherwise show the wrong person as the contact.
  const user = (await ask().catch((reason: unknown) => (isGone(reason) ? undefined : ask())))?.data
  if (!user?.id) return undefined
  // Anybody can put their own id into a link. So ordinary members are only contacts on sites that allow it.
  if (user.account_type_key === 'member' && !shareAccountTypes().includes('member')) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // In a broker's list of homes, each link contains the broker's id as `user_id` and as `share_from`, but no `spm` (the
  // code of a share).
  const isFromBrokersList = user_id === share_from && !spm
  // A user who comes from a broker's list has not opened a shared link. So the broker is the contact only on this page,
  // not on later ones.
  if (!isFromBrokersList) useSharerStore().updateShareUserData(sharer)
  return sharer
}

/** Loads the page's sharer. `orLast` falls back to the person whose shared link the user has opened last. */
export function useSharer({ orLast = false } = {}) {
  const host = usePage()
  const { share_from } = host.query
  const sharer: Block<ShareUserData | undefined> = blockMixin(
    async () => {
      // Do not change the contact during a refetch, even if the user has opened another shared link meanwhile.
      if (sharer.status === 'ready') return sharer.data
      if (share_from) return loadSharer(host, share_from)
      return orLast ? useSharerStore().getShareUserData : undefined
    },
    { failed: '' },
  )
  onLoad(sharer.load)
  return sharer
}
