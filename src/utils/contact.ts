import { api, showFailure, type Id, type Numeric } from '@/api'
import type { SecretNoRecord } from '@/api/records/site'
import { clipboard } from '@/platform/clipboard'
import { dialler } from '@/platform/dialler'
import { router, showToast, type Location, type Query } from '@/runtime'
import { useSharerStore, useUsersStore, type ChatPartner } from '@/store'
import { actionIsfriend } from './chat'
import { requireLogin } from './navigation'

/** The protected-call context that a detail page hands to its call buttons. */
export interface CallContext {
  object_type?: string
  object_id?: Id
  /** The person to reach. */
  user_id?: Id
  /** 0: may be dialled directly. Anything else, or missing: through a privacy number. */
  config_middle_phone?: Numeric
  /** 2: an owner's own listing, whose number can be for VIP members only. */
  property_type?: Numeric
  /** Of a listing: who has shared it, if the call reaches them and not the listing's own contact. */
  share_from?: Id
}

/** Whom to call, and about what. A person's own record serves as it is. */
export interface CallTargetRecord extends CallContext {
  /** May carry an extension after ",". */
  phone?: string
  id?: Id
  account_type_key?: string
  title?: string
}

/** A number with its extension: "," makes the dialler pause, " 转 " is for people to read. */
export function withExtension(number: Numeric, extension?: Numeric, separator = ','): string {
  return extension ? `${number}${separator}${extension}` : String(number)
}

/** The text of a privacy number; empty when the server bound none. */
export function secretNoText(answer: SecretNoRecord | undefined, separator?: string): string {
  return withExtension(
    answer?.secret_no ?? '',
    answer?.secret_no && answer.is_secret_no_enabled ? answer.extension_no : '',
    separator,
  )
}

/** Credits what the user does to whoever shared the page of that query with them, or else the app. */
export function sharerFields({ share_from, spm }: Query = {}) {
  const sharer = useSharerStore().getShareUserData
  return share_from || sharer ? { share_from: share_from || sharer?.id, spm: spm || sharer?.spm } : {}
}

function logCall(target: CallTargetRecord) {
  const isPerson = target.account_type_key && !target.object_type
  const object_type = isPerson ? 'users' : target.object_type
  const object_id = isPerson ? target.object_id || target.id : target.object_id
  if (!object_type || !object_id || !useUsersStore().getLogin) return
  const target_id = target.user_id || (object_type === 'users' ? object_id : undefined)
  api
    .getClientActionCreate({ action_type: 'call', object_type, object_id, target_id, ...sharerFields() })
    .catch(() => {})
}

/** Logs a call and dials, without waiting for the log. Call buttons go through `telCallMixin`, which ends here. */
export function telCallRecord(target: CallTargetRecord) {
  const phone = String(target.phone ?? '')
  // A masked number reaches nobody, and "*21*…#" would have the network send the user's own calls to somebody else.
  if (!phone || /[*#]/.test(phone)) return showToast('暂无联系方式')
  logCall(target)
  dialler.call(phone).catch(showFailure)
}

/** Opens the chat with a user, with the listing card `fyData` when the record carries one. */
export async function turnToImChart(partner: ChatPartner | undefined) {
  if (!partner?.yx_accid) return showToast('抱歉，该用户暂未登陆本系统，请稍后联系！')
  if (!(await requireLogin())) return
  if (partner.yx_accid === useUsersStore().getUserinfo?.yx_accid) return showToast('不可打开与自己的对话窗口')
  void actionIsfriend({ ...partner, ...sharerFields() })
}

/** What a chat button leads to: a person, or the page `toPagesPush` in their place. */
export type ChatTarget = ChatPartner & { toPagesPush?: Location }

export const openChat = (target: ChatTarget) =>
  target.toPagesPush ? router.push(target.toPagesPush) : turnToImChart(target)

const SHOP_ROUTES = { agent: 'shopBrokerDetail', adviser: 'shopAdviserDetail', agency: 'shopCompanyDetail' } as const
type ShopKind = keyof typeof SHOP_ROUTES

/** What a tap on a person does: it opens their shop. Nothing for somebody who has none, or none of `kinds`. */
export function shopOpener(
  person: { id?: Id; account_type_key?: string } | undefined,
  kinds = Object.keys(SHOP_ROUTES) as ShopKind[],
): (() => void) | undefined {
  const kind = kinds.find((each) => each === person?.account_type_key)
  const id = person?.id
  return kind && id ? () => void router.push({ name: SHOP_ROUTES[kind], query: { id } }) : undefined
}

export function copyText(text: string): Promise<void> {
  return clipboard.write(text).then(
    () => showToast('复制成功！'),
    () => showToast('复制失败！'),
  )
}
