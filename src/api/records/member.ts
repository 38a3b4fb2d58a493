import type { Flag, Id, Numeric } from '../types'
import type { Counts } from './parts'
import type { Userinfo } from './user'

/** The numbers on the home page of the member area, such as the visits to the user's shop (their public page). */
export interface MemberDashboardRecord {
  stat?: Record<string, { today?: Numeric }>
  shop?: Counts
  shares?: Counts
  red_dot?: { key: string; count: Numeric }[]
}

export type ClientStatRecord = Counts<'no_revisit' | 'today' | 'week' | 'all' | 'deal'>

/** A message that the portal has sent to the user. */
export interface NoticeRecord {
  id: number
  title: string
  /** The text of the message, as HTML. It can contain links. */
  content?: string
  created_at?: string
  is_read: Flag
}

/** The number of the user's unread messages of one type. The type "all" stands for the total. */
export interface UnreadRecord {
  type: string
  unread: Numeric
}

/**
 * A certification, for example of the identity, for which a user can apply. `form` is the name of the application form.
 */
export interface UsercertConfig {
  key: string
  title: string
  form?: string
}

/** A user's application for a certification, such as that of their identity. */
export interface UsercertRow {
  id: Id
  auth_key: string
  /** The state of the application: 0 pending, 1 granted, 2 refused. */
  status: Numeric
  value?: unknown
  fail_msg?: string
}

/** A member's application to change their account type, for example to become a broker. */
export interface UpgradeRecord {
  id: Id
  account_type_key: string
  account_type_title: string
  /** The state of the application: 0 pending, 1 granted, 2 refused. */
  status: Numeric
  fail_msg?: string
  /** What the member has entered in the application. `image` is a photo of their staff card. */
  attrs?: Partial<Userinfo> & Partial<Record<'address' | 'remark' | 'service_time' | 'image', string>>
}

/** How often users with a membership level can do something, for example publish two resale listings per day. */
export interface RoleResourceConfigRecord {
  role_id: Numeric
  role_title?: string
  object_type: string
  object_type_title?: string
  /** The limited action, such as "publish" or "refresh" (which makes a listing look new). */
  type: string
  type_title?: string
  /** The period for which the limit applies, such as "day". */
  cycle: string
  cycle_title?: string
  num?: Numeric
  /** Only for text templates: the maximum number of templates in each category. All other limits are in `num`. */
  limit_detail?: { value: Numeric }[]
}

/** The membership levels for one account type. The lowest level comes first. */
export interface AccountRoleGroupRecord {
  key: string
  roles?: { id: Id; title: string }[]
}

/** An offer to extend the user's paid membership level by `effect_time` days, for `amount` yuan. */
export interface RenewalPlanRecord {
  id: Id
  title: string
  effect_time: Numeric
  amount: Numeric
}

/** A user's application to withdraw money from their wallet. */
export interface ExtractApplicationRecord {
  id: number
  user?: { id: Id }
  amount: Numeric
  account_type: string
  account_num: string
  account_name: string
  /** The state of the withdrawal: 0 pending, 1 approved, 2 paid out, 3 failed, 4 cancelled. */
  status: Numeric
  created_at?: string
  cancel_time?: string
  /** When the portal approved the application. The payment comes later. */
  checked_time?: string
  checked_remark?: string
  success_time?: string
  success_remark?: string
  fail_time?: string
  fail_remark?: string
}
