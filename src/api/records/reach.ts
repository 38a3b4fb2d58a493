/** What the pages that a broker or an adviser has shared brought in. */
import type { Numeric } from '../types'
import type { Counts } from './parts'

export interface ShareDayRecord extends Counts<'consult_count' | 'enroll_count' | 'subscribe_count' | 'view_count'> {
  /** A day, or "all" on the row of the totals. */
  stats_date: string
}

export interface ShareRankRecord {
  title?: string
  type_title?: string
  visit_count?: Numeric
  /** The shared page's path and query. */
  page_url?: string
}

export interface SheetViewsRecord {
  date: string
  total: Numeric
}
