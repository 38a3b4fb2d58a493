/**
 * Calls and chats with other users. Some calls use a privacy number, which forwards the call and hides the real numbers
 * of both people.
 */
import { api, showFailure, type Id, type Numeric } from '@/api'
import type { SecretNoRecord } from '@/api/records/site'
import { isOn } from '@/api/switches'
import { wasAwaySince } from '@/platform/away'
import { clipboard } from '@/platform/clipboard'
import { dialler } from '@/platform/dialler'
import { router, showToast, type Location, type Query } from '@/runtime'
import { useSharerStore, useUsersStore, type ChatPartner } from '@/store'
import { actionIsfriend } from './chat'
import { requireLogin } from './navigation'

/** Data from which a call button decides whether to dial a person's real number or a privacy number. */
export interface CallContext {
  object_type?: string
  object_id?: Id
  /** The id of the user to call. */
  user_id?: Id
  /** 0 if the app may dial the person's real number. Otherwise the app uses a privacy number. */
  config_middle_phone?: Numeric
  /** Who has published the listing: 2 means the home's owner. The field's name is misleading. */
  property_type?: Numeric
  /** The id of the user who has shared the listing. Only set if the app calls this user, and not the publisher. */
  share_from?: Id
}

/** The person to call and, in `object_type` and `object_id`, what the call is about, such as a listing. */
export interface CallTargetRecord extends CallContext {
  /** The phone number. An extension may follow after a comma: "4001234567,123". */
  phone?: string
  /** The id of the user to call, if the target is this user's own record. Other targets contain it as `user_id`. */
  id?: Id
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
    answer?.secret_no && isOn(answer.is_secret_no_enabled) ? answer.extension_no : '',
    separator,
  )
}

/**
 * Returns request parameters with the id of the person whose shared link the user has opened (`share_from`), and the
 * code of this share (`spm`). The server then adds the user to this person's clients.
 */
export function sharerFields({ share_from, spm }: Query = {}) {
  const sharer = useSharerStore().getShareUserData
  return share_from || sharer ? { share_from: share_from || sharer?.id, spm: spm || sharer?.spm } : {}
}

function logCall(target: CallTargetRecord) {
  const isPerson = target.id && !target.object_type
  const object_type = isPerson ? 'users' : target.object_type
  const object_id = isPerson ? target.object_id || target.id : target.object_id
  if (!object_type || !object_id || !useUsersStore().getLogin) return
  const target_id = target.user_id || (object_type === 'users' ? object_id : undefined)
  api
    .getClientActionCreate({ action_type: 'call', object_type, object_id, target_id, ...sharerFields() })
    .catch(() => {})
}

let lastTapAt = 0
addEventListener('click', () => (lastTapAt = performance.now()), true)

/** When the app last opened the dialler, as a value of `performance.now()`. */
let calledAt = -Infinity

/** Dials `target.phone`. Prefer `telCallMixin`, which also handles logins and privacy numbers. */
export function telCallRecord(target: CallTargetRecord) {
  // The number has arrived late. Do not open the dialler by itself when the user returns to the app.
  if (wasAwaySince(lastTapAt)) return showToast('请再次点击拨打电话')
  const phone = String(target.phone ?? '')
  // Reject masked numbers such as "138****0001", and codes: "*21*…#" would forward the user's own calls.
  if (!phone || /[*#]/.test(phone)) return showToast('暂无联系方式')
  // After a double tap, an iPhone would ask twice whether to call.
  const isSecondTap = performance.now() < calledAt + 500
  if (isSecondTap) return
  calledAt = performance.now()
  // Do not wait for the log, because a slow or failed request must not keep the user from calling.
  logCall(target)
  dialler.call(phone).catch(showFailure)
}

/** Opens the chat with a user, and sends them `partner.fyData`: a card that shows, for example, a listing. */
export async function turnToImChart(partner: ChatPartner | undefined) {
  if (!partner?.yx_accid) return showToast('抱歉，该用户暂未登陆本系统，请稍后联系！')
  if (!(await requireLogin())) return
  if (partner.yx_accid === useUsersStore().getUserinfo?.yx_accid) return showToast('不可打开与自己的对话窗口')
  void actionIsfriend({ ...partner, ...sharerFields() })
}

export type ChatTarget = ChatPartner & {
  /** The page that a chat button opens instead of the chat. */
  toPagesPush?: Location
}

export const openChat = (target: ChatTarget) =>
  target.toPagesPush ? router.push(target.toPagesPush) : turnToImChart(target)

const SHOP_ROUTES = { agent: 'shopBrokerDetail', adviser: 'shopAdviserDetail', agency: 'shopCompanyDetail' } as const
type ShopKind = keyof typeof SHOP_ROUTES

/** Returns a function that opens the person's public page, or undefined if their account type has no such page. */
export function shopOpener(
  person: { id?: Id; account_type_key?: string } | undefined,
  accountTypes = Object.keys(SHOP_ROUTES) as ShopKind[],
): (() => void) | undefined {
  const kind = accountTypes.find((each) => each === person?.account_type_key)
  const id = person?.id
  return kind && Number(id) ? () => void router.push({ name: SHOP_ROUTES[kind], query: { id } }) : undefined
}

export function copyText(text: string): Promise<void> {
  return clipboard.write(text).then(
    () => showToast('复制成功！'),
    () => showToast('复制失败！'),
  )
}
