import { api } from '@/api'
import { addressOf, type Page } from '@/runtime'
import { useGlobalStore, useUsersStore } from '@/store'

/** A page or a share sheet that can be shared. */
export interface Shareable {
  host: Page
  /** The code of the share log; empty until the first share. */
  shareSpm: string
  /** The link asks friends to help the sender. It always contains the sender's id, for any account type. */
  invites?: boolean
}

/** Returns the account types whose shares contain their id. */
export function shareAccountTypes(): string[] {
  return String(useGlobalStore().getGlobalControl['control_m.control_m_share_account'] ?? '').split(',')
}

function sharerId(checkAccountType: boolean) {
  const user = useUsersStore().getUserinfo
  const mayShare = user && (!checkAccountType || shareAccountTypes().includes(user.account_type_key))
  return mayShare ? user.id : undefined
}

/** Returns the path of a shared page: its public path and query, the sharer, and the code of the share log. */
export function setShareMessage(
  { host, shareSpm, invites }: Shareable,
  withSharer = true,
  path = '',
  checkAccountType = true,
): string {
  if (path) return path
  const sharer = withSharer && sharerId(checkAccountType && !invites)
  const query = { ...host.query, ...host.shareQuery }
  if (invites) for (const key of ['share_from', 'spm']) delete query[key]
  if (sharer) query.share_from = String(sharer)
  if (shareSpm) query.spm = shareSpm
  return addressOf(host.route.aliasPath ?? host.route.path, query)
}

/** Logs the share once. Resolves to the shared path with the log's code. */
export async function setShareMessageAsync(shared: Shareable, title = ''): Promise<string> {
  if (!shared.shareSpm) {
    const log = { page_url: setShareMessage(shared), page_title: title }
    shared.shareSpm = (await api.postShareLogCreate(log)).data.page_code
  }
  return setShareMessage(shared)
}

/** Logs the share once. Resolves to the URL of a QR code for the page. */
export async function shareQrcode(shared: Shareable, title?: string): Promise<string> {
  return (await api.getQrcode({ path: await setShareMessageAsync(shared, title) })).data.qrcode
}
