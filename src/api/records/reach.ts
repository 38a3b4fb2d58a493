/** Statistics about the visitors of the pages that a broker or an adviser has shared. */
import type { Numeric } from '../types'
import type { Counts } from './parts'

export interface ShareDayRecord extends Counts<'consult_count' | 'enroll_count' | 'subscribe_count' | 'view_count'> {
  /** The day, such as "2024-05-01". One record has "all" instead, and contains the totals. */
  stats_date: string
}

export interface ShareRankRecord {
  title?: string
  type_title?: string
  visit_count?: Numeric
  /** The path and the query of the shared page, such as "/house/detail?id=1". */
  page_url?: string
}

export interface SheetViewsRecord {
  date: string
  total: Numeric
}
