import { api, showFailure, type Id, type Numeric } from '@/api'
import type { SecretNoRecord } from '@/api/records/site'
import { clipboard } from '@/platform/clipboard'
import { dialler } from '@/platform/dialler'
import { router, showToast, type Location, type Query } from '@/runtime'
import { useSharerStore, useUsersStore, type ChatPartner } from '@/store'
import { actionIsfriend } from './chat'
import { requireLogin } from './navigation'

/**
 * Data that a detail page passes to its call buttons. They need the data to decide whether to dial the real number or a
 * privacy number, which hides the real numbers of both sides.
 */
export interface CallContext {
  object_type?: string
  object_id?: Id
  /** The id of the user to call. */
  user_id?: Id
  /** 0: the real number may be dialled. Any other value, or none: a privacy number is used. */
  config_middle_phone?: Numeric
  /**
   * 2: the listing was published by the home's owner. Some sites only show an owner's phone number to VIP members.
   */
  property_type?: Numeric
  /**
   * The id of the user who has shared the listing. Only set if the call goes to that user and not to the listing's own
   * contact.
   */
  share_from?: Id
}

/**
 * The person to call, and the record that the call is about. The record of a person, such as a broker, can be passed
 * unchanged.
 */
export interface CallTargetRecord extends CallContext {
  /** The phone number. An extension may follow after a comma: "4001234567,123". */
  phone?: string
  id?: Id
  account_type_key?: string
  title?: string
}

/**
 * Joins a phone number and its extension. By default the separator is a comma, at which the dialler pauses. For
 * display, pass a word such as "转".
 */
export function withExtension(number: Numeric, extension?: Numeric, separator = ','): string {
  return extension ? `${number}${separator}${extension}` : String(number)
}

/** Returns a privacy number with its extension, or an empty text if the server has not assigned a number. */
export function secretNoText(answer: SecretNoRecord | undefined, separator?: string): string {
  return withExtension(
    answer?.secret_no ?? '',
    answer?.secret_no && answer.is_secret_no_enabled ? answer.extension_no : '',
    separator,
  )
}

/**
 * Returns the request parameters that tell the server whose shared link the user has opened. This is the link to the
 * current page or, if nobody has shared that page, the last shared link before it.
 */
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

/**
 * Logs a call on the server and opens the phone's dialler. A call button must use `telCallMixin` instead, which first
 * checks whether the call needs a login or a privacy number.
 */
export function telCallRecord(target: CallTargetRecord) {
  const phone = String(target.phone ?? '')
  // Reject "*" and "#": a masked number cannot be called, and a code such as "*21*…#" would forward the user's own
  // calls to another phone.
  if (!phone || /[*#]/.test(phone)) return showToast('暂无联系方式')
  logCall(target)
  dialler.call(phone).catch(showFailure)
}

/**
 * Opens the chat with a user; visitors must log in first. If `partner.fyData` is set, that card is sent as the first
 * message.
 */
export async function turnToImChart(partner: ChatPartner | undefined) {
  if (!partner?.yx_accid) return showToast('抱歉，该用户暂未登陆本系统，请稍后联系！')
  if (!(await requireLogin())) return
  if (partner.yx_accid === useUsersStore().getUserinfo?.yx_accid) return showToast('不可打开与自己的对话窗口')
  void actionIsfriend({ ...partner, ...sharerFields() })
}

/**
 * The target of a chat button: the person to chat with. If `toPagesPush` is set, the button opens that page instead.
 */
export type ChatTarget = ChatPartner & { toPagesPush?: Location }

export const openChat = (target: ChatTarget) =>
  target.toPagesPush ? router.push(target.toPagesPush) : turnToImChart(target)

const SHOP_ROUTES = { agent: 'shopBrokerDetail', adviser: 'shopAdviserDetail', agency: 'shopCompanyDetail' } as const
type ShopKind = keyof typeof SHOP_ROUTES

/**
 * Returns a function that opens the public page of a broker, an adviser or an agency. Returns undefined for any other
 * person, or if `kinds` does not contain the person's account type.
 */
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
