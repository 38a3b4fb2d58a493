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
  const mayMembersShare = shareAccountTypes().includes('member')
  // Any member could put their own id into a link, to appear as the contact on somebody else's listing. So ignore
  // ordinary members, unless the site lets them share links with their id.
  if (user.account_type_key === 'member' && !mayMembersShare) return undefined

  const sharer = { ...user, share_from: user.id, spm }
  // Do not store a broker who has not shared the link. The app itself adds `share_from` to the links in a list of one
  // broker's homes.
  const isFromBrokersList = user_id === share_from && !spm
  const hasBeenShared = !isFromBrokersList
  if (hasBeenShared) useSharerStore().updateShareUserData(sharer)
  return sharer
}

/** Loads the page's sharer. `orLast` falls back to the person whose shared link the user has opened last. */
export function useSharer({ orLast = false } = {}) {
  const host = usePage()
  const { share_from } = host.query
  const sharer: Block<ShareUserData | undefined> = blockMixin(async () => {
    const isRefetch = sharer.status === 'ready'
    // Keep the contact of this page, even if the user has opened another shared link meanwhile.
    if (isRefetch) return sharer.data
    if (share_from) return loadSharer(host, share_from)
    return orLast ? useSharerStore().getShareUserData : undefined
  })
  onLoad(sharer.load)
  return sharer
}
