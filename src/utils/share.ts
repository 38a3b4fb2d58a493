import { api } from '@/api'
import { addressOf, type Page } from '@/runtime'
import { useGlobalStore, useUsersStore } from '@/store'

/** A page or a share sheet that can be shared. */
export interface Shareable {
  host: Page
  /** The code of its share log; empty until the first share. */
  shareSpm: string
  /** Its link asks friends for help, which must reach whoever sends it: any user is named, and never somebody else. */
  invites?: boolean
}

/** The account types whose shares name them. */
export function shareAccountTypes(): string[] {
  return String(useGlobalStore().getGlobalControl['control_m.control_m_share_account'] ?? '').split(',')
}

function sharerId(checkAccountType: boolean) {
  const user = useUsersStore().getUserinfo
  const mayShare = user && (!checkAccountType || shareAccountTypes().includes(user.account_type_key))
  return mayShare ? user.id : undefined
}

/** The path that a share of the page carries: its public path and query, who shares it, and the code of the share. */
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

/** Logs the share, once, and gives its path with the log's code. */
export async function setShareMessageAsync(shared: Shareable, title = ''): Promise<string> {
  if (!shared.shareSpm) {
    const log = { page_url: setShareMessage(shared), page_title: title }
    shared.shareSpm = (await api.postShareLogCreate(log)).data.page_code
  }
  return setShareMessage(shared)
}

/** Logs the share, once, and gives the address of the QR picture that leads to it. */
export async function shareQrcode(shared: Shareable, title?: string): Promise<string> {
  return (await api.getQrcode({ path: await setShareMessageAsync(shared, title) })).data.qrcode
}
