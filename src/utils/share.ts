import { api } from '@/api'
import { addressOf, type Page, type RouteName } from '@/runtime'
import { useGlobalStore, useUsersStore } from '@/store'

const LISTING_PAGES: RouteName[] = ['saleDetail', 'rentDetail']

/** A page that the user can share, with the details of the shared link. */
export interface Shareable {
  host: Page
  /** The code under which the server has logged this share. Empty until the user shares the page for the first time. */
  shareSpm: string
  /** Whether friends help the user by opening the link, for example in a lucky draw. */
  invites?: boolean
}

/** Returns the account types, such as "agent", whose users add their own id to the links that they share. */
export function shareAccountTypes(): string[] {
  return String(useGlobalStore().getGlobalControl['control_m.control_m_share_account'] ?? '').split(',')
}

/** Returns the path and the query of the link to a shared page. Despite its name, the function sets nothing. */
export function setShareMessage(
  { host, shareSpm, invites }: Shareable,
  withSharer = true,
  path = '',
  checkAccountType = true,
): string {
  if (path) return path
  const query = { ...host.query, ...host.shareQuery }
  // The user earns points by viewing the page for this task. Friends who open the link would have to log in for it.
  delete query.task
  // In some campaigns, friends help the user by opening this link. Remove the id and the code of the person who has
  // invited the user, because the friends would otherwise help that person.
  if (invites) for (const key of ['share_from', 'spm']) delete query[key]
  const user = useUsersStore().getUserinfo
  const mayShare = invites || !checkAccountType || shareAccountTypes().includes(user?.account_type_key ?? '')
  if (withSharer && user?.id && mayShare) query.share_from = String(user.id)
  // `user_id` says that the user has opened the listing from this broker's shop. Readers of the link would then see the
  // broker as the contact on this page only.
  const isFromSharersShop = LISTING_PAGES.includes(host.route.name) && query.user_id === query.share_from
  if (isFromSharersShop) delete query.user_id
  if (shareSpm) query.spm = shareSpm
  return addressOf(host.route.aliasPath ?? host.route.path, query)
}

/** Logs the share on the server, and resolves to the path and the query of the shared link. */
export async function setShareMessageAsync(shared: Shareable, title = ''): Promise<string> {
  if (!shared.shareSpm) {
    const log = { page_url: setShareMessage(shared), page_title: title }
    shared.shareSpm = (await api.postShareLogCreate(log)).data.page_code
  }
  return setShareMessage(shared)
}

/**
 * Resolves to the URL of a picture with the QR code of the shared link. Also logs the share, like
 * `setShareMessageAsync`.
 */
export async function shareQrcode(shared: Shareable, title?: string): Promise<string> {
  return (await api.getQrcode({ path: await setShareMessageAsync(shared, title) })).data.qrcode
}
