import type { Flag, Id, Numeric } from '../types'
import type { Counts } from './parts'
import type { Userinfo } from './user'

/** The numbers on the home page of the member area. Each has a key that names its counter. */
export interface MemberDashboardRecord {
  stat?: Record<string, { today?: Numeric }>
  shop?: Counts
  shares?: Counts
  red_dot?: { key: string; count: Numeric }[]
}

export type ClientStatRecord = Counts<'no_revisit' | 'today' | 'week' | 'all' | 'deal'>

/** A message from the portal to the user. */
export interface NoticeRecord {
  id: number
  title: string
  /** The text of the message, as HTML. It may contain links. */
  content?: string
  created_at?: string
  is_read: Flag
}

/** The number of unread messages of one type. The type "all" has the total. */
export interface UnreadRecord {
  type: string
  unread: Numeric
}

/** A certification that a user can apply for. `form` is the name of the application form. */
export interface UsercertConfig {
  key: string
  title: string
  form?: string
}

/** A user's application for a certification. */
export interface UsercertRow {
  id: Id
  auth_key: string
  /** The state of the application: 0 pending, 1 granted, 2 refused. */
  status: Numeric
  value?: unknown
  fail_msg?: string
}

/** A member's application to become a broker, an adviser or a company. */
export interface UpgradeRecord {
  id: Id
  account_type_key: string
  account_type_title: string
  /** The state of the application: 0 pending, 1 granted, 2 refused. */
  status: Numeric
  fail_msg?: string
  /** The data that the member has sent with the application. `image` is a photo of their staff card. */
  attrs?: Partial<Userinfo> & Partial<Record<'address' | 'remark' | 'service_time' | 'image', string>>
}

/** A quota of a membership level, such as "publish two resale listings per day". */
export interface RoleResourceConfigRecord {
  role_id: Numeric
  role_title?: string
  object_type: string
  object_type_title?: string
  /** The action that the quota limits, such as "publish" or "refresh". */
  type: string
  type_title?: string
  /** The period for which the quota applies, such as "day" or "forever". */
  cycle: string
  cycle_title?: string
  num?: Numeric
  /** The quota for text templates, split by template category. All other quotas are in `num`. */
  limit_detail?: { value: Numeric }[]
}

/** The membership levels of an account type, the lowest one first. */
export interface AccountRoleGroupRecord {
  key: string
  roles?: { id: Id; title: string }[]
}

/** A plan that extends the user's paid membership level. It adds `effect_time` days and costs `amount` yuan. */
export interface RenewalPlanRecord {
  id: Id
  title: string
  effect_time: Numeric
  amount: Numeric
}

/**
 * A user's request to withdraw money from the wallet. The fields with `checked` are about the review of the request,
 * those with `success` about the payment, and those with `fail` about a failure. Fields about something that has not
 * happened are empty.
 */
export interface ExtractApplicationRecord extends Partial<
  Record<'created_at' | 'cancel_time' | `${'checked' | 'fail' | 'success'}_${'time' | 'remark'}`, string>
> {
  id: number
  user?: { id: Id }
  amount: Numeric
  account_type: string
  account_num: string
  account_name: string
  /** The state of the withdrawal: 0 pending, 1 approved, 2 paid out, 3 failed, 4 cancelled. */
  status: Numeric
}
