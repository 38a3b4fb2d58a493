import { api, showFailure, type Id, type Numeric } from '@/api'
import type { SecretNoRecord } from '@/api/records/site'
import { clipboard } from '@/platform/clipboard'
import { dialler } from '@/platform/dialler'
import { router, showToast, type Location, type Query } from '@/runtime'
import { useSharerStore, useUsersStore, type ChatPartner } from '@/store'
import { actionIsfriend } from './chat'
import { requireLogin } from './navigation'

/** What a detail page passes to its call buttons, to decide between a direct call and a privacy number. */
export interface CallContext {
  object_type?: string
  object_id?: Id
  /** The person to call. */
  user_id?: Id
  /** 0: call the number directly. Any other value or none: use a privacy number. */
  config_middle_phone?: Numeric
  /** 2: an owner's listing, whose number may be for VIP members only. */
  property_type?: Numeric
  /** Of a listing: who has shared it, if the call reaches them and not the listing's own contact. */
  share_from?: Id
}

/** Whom to call, and about which record. The record of a person can be used as it is. */
export interface CallTargetRecord extends CallContext {
  /** May carry an extension after ",". */
  phone?: string
  id?: Id
  account_type_key?: string
  title?: string
}

/** Joins a number and its extension: with ",", a pause for the dialler, or with " 转 " for display. */
export function withExtension(number: Numeric, extension?: Numeric, separator = ','): string {
  return extension ? `${number}${separator}${extension}` : String(number)
}

/** Returns a privacy number with its extension; empty if the server has not assigned one. */
export function secretNoText(answer: SecretNoRecord | undefined, separator?: string): string {
  return withExtension(
    answer?.secret_no ?? '',
    answer?.secret_no && answer.is_secret_no_enabled ? answer.extension_no : '',
    separator,
  )
}

/** Returns the parameters that name the sharer of this page or, if there is none, of the app. */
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

/** Logs a call and opens the dialler. Call buttons use `telCallMixin`, which calls this. */
export function telCallRecord(target: CallTargetRecord) {
  const phone = String(target.phone ?? '')
  // A masked number cannot be called, and a code like "*21*…#" would forward the user's own calls to somebody else.
  if (!phone || /[*#]/.test(phone)) return showToast('暂无联系方式')
  logCall(target)
  dialler.call(phone).catch(showFailure)
}

/** Opens the chat with a user. Offers the listing card `fyData` if there is one. */
export async function turnToImChart(partner: ChatPartner | undefined) {
  if (!partner?.yx_accid) return showToast('抱歉，该用户暂未登陆本系统，请稍后联系！')
  if (!(await requireLogin())) return
  if (partner.yx_accid === useUsersStore().getUserinfo?.yx_accid) return showToast('不可打开与自己的对话窗口')
  void actionIsfriend({ ...partner, ...sharerFields() })
}

/** The target of a chat button: a person, or the page `toPagesPush` instead. */
export type ChatTarget = ChatPartner & { toPagesPush?: Location }

export const openChat = (target: ChatTarget) =>
  target.toPagesPush ? router.push(target.toPagesPush) : turnToImChart(target)

const SHOP_ROUTES = { agent: 'shopBrokerDetail', adviser: 'shopAdviserDetail', agency: 'shopCompanyDetail' } as const
type ShopKind = keyof typeof SHOP_ROUTES

/** Returns a function that opens a person's shop; undefined if they have none, or none of `kinds`. */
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
