import type { Flag, Id, Numeric } from '../types'
import type { Counts } from './parts'
import type { Userinfo } from './user'

/** The figures of the member's home, each by its counter's key. */
export interface MemberDashboardRecord {
  stat?: Record<string, { today?: Numeric }>
  shop?: Counts
  shares?: Counts
  red_dot?: { key: string; count: Numeric }[]
}

export type ClientStatRecord = Counts<'no_revisit' | 'today' | 'week' | 'all' | 'deal'>

/** A message of the portal's own to the user. */
export interface NoticeRecord {
  id: number
  title: string
  /** Rich text, which may hold link tags. */
  content?: string
  created_at?: string
  is_read: Flag
}

/** The unread messages of one type; "all" is their total. */
export interface UnreadRecord {
  type: string
  unread: Numeric
}

/** A certification that the site offers, and the form that applies for it. */
export interface UsercertConfig {
  key: string
  title: string
  form?: string
}

/** A user's application for a certification. */
export interface UsercertRow {
  id: Id
  auth_key: string
  /** 0 waiting, 1 granted, 2 refused. */
  status: Numeric
  value?: unknown
  fail_msg?: string
}

/** A member's application to become a broker, an adviser or a firm. */
export interface UpgradeRecord {
  id: Id
  account_type_key: string
  account_type_title: string
  /** 0 pending, 1 granted, 2 refused. */
  status: Numeric
  fail_msg?: string
  /** What was sent with it. `image` is the photo of a staff card. */
  attrs?: Partial<Userinfo> & Partial<Record<'address' | 'remark' | 'service_time' | 'image', string>>
}

/** How much of something a role may do. */
export interface RoleResourceConfigRecord {
  role_id: Numeric
  role_title?: string
  object_type: string
  object_type_title?: string
  /** "publish", "refresh" … */
  type: string
  type_title?: string
  /** "day", "forever" … */
  cycle: string
  cycle_title?: string
  num?: Numeric
  /** Templates are counted by kind. */
  limit_detail?: { value: Numeric }[]
}

/** The roles of an account type, the ordinary one first. */
export interface AccountRoleGroupRecord {
  key: string
  roles?: { id: Id; title: string }[]
}

/** Adds `effect_time` days to a paid role, for `amount` yuan. */
export interface RenewalPlanRecord {
  id: Id
  title: string
  effect_time: Numeric
  amount: Numeric
}

/** An application to withdraw from the wallet. Each time and remark is empty until its step is taken. */
export interface ExtractApplicationRecord extends Partial<
  Record<'created_at' | 'cancel_time' | `${'checked' | 'fail' | 'success'}_${'time' | 'remark'}`, string>
> {
  id: number
  user?: { id: Id }
  amount: Numeric
  account_type: string
  account_num: string
  account_name: string
  /** 0 pending, 1 approved, 2 settled, 3 failed, 4 cancelled. */
  status: Numeric
}
