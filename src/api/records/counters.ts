import type { Numeric } from '../types'
import type { Counts } from './parts'

export interface IndexPageRecord {
  /** The numbers that the home page shows in its menu, by the key of the menu entry. */
  home_menu_stats?: Counts
}

/** Home prices and sales in one month. Fields with `_ratio` are the change since the previous month, in percent. */
export interface PriceCountRecord {
  year?: Numeric
  month?: Numeric
  houses_dj?: Numeric
  houses_ratio?: Numeric
  sales_dj?: Numeric
  sales_ratio?: Numeric
  /** The change in the average price of new homes since the same month of the previous year, in percent. */
  houses_ratio_qn?: Numeric
  /** The change in the average price of resale homes since the same month of the previous year, in percent. */
  sales_ratio_qn?: Numeric
  /** The number of resale homes that were sold in the month. */
  sales_deal?: Numeric
  sales_deal_ratio?: Numeric
  /** The average price of the resale homes that were sold in the month, in yuan per ㎡. */
  sales_price_deal?: Numeric
  sales_price_deal_ratio?: Numeric
}
