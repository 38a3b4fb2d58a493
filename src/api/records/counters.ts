import type { Numeric } from '../types'
import type { Counts } from './parts'

export interface IndexPageRecord {
  /** By the key of a menu node. */
  home_menu_stats?: Counts
}

/** The city's prices in one month. Each ratio is the change on the month before, in percent. */
export interface PriceCountRecord {
  year?: Numeric
  month?: Numeric
  houses_dj?: Numeric
  houses_ratio?: Numeric
  sales_dj?: Numeric
  sales_ratio?: Numeric
  /** The changes on the same month a year before. */
  houses_ratio_qn?: Numeric
  sales_ratio_qn?: Numeric
  /** The number of resale deals, and their average unit price. */
  sales_deal?: Numeric
  sales_deal_ratio?: Numeric
  sales_price_deal?: Numeric
  sales_price_deal_ratio?: Numeric
}
