import type { Id, Numeric } from '../types'
import type { Counts } from './parts'

/** The figures of the member's home, each by its counter's key. */
export interface MemberDashboardRecord {
  stat?: Record<string, { today?: Numeric } | null> | null
  shop?: Counts | null
  shares?: Counts | null
  red_dot?: { key: string; count: Numeric }[] | null
}

export type ClientStatRecord = Counts<'no_revisit' | 'today' | 'week' | 'all' | 'deal'>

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
  account_type_key: string
  account_type_title: string
  /** 0 pending, 1 granted, 2 refused. */
  status: Numeric
  fail_msg?: string
}
