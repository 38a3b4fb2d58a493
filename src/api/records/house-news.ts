import type { Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/**
 * News about a new-home project, such as the start of sales or a new pre-sale certificate. This certificate allows the
 * developer to sell homes that are not finished yet.
 */
export interface HouseNewsRecord {
  id: number
  title: string
  house_id?: number
  house?: Pick<HouseRecord, 'id' | 'title' | 'house_developer'>
  /**
   * The key of the news category, such as "loupandongtai" (sales news) or "yushouzheng" (a new pre-sale certificate).
   */
  category?: string
  category_title?: string
  /** The text of the news, as HTML. */
  content?: string
  tujis?: Picture[]
  /** The date of the reported event, for example of the start of sales. The name `date_add` is misleading. */
  date_add?: string
  /** The time at which the news was published. */
  created_at?: string
  /** The names of the project's buildings that the news is about, as text. */
  build_title?: string
  /** The date on which the authorities issued the pre-sale certificate, which allows the sale of unfinished homes. */
  cert_checked_date?: string
  /** A text that says which homes the developer may sell with the pre-sale certificate, before they are finished. */
  presell_range?: string
  /** The name of the new-home project, as it is written on its pre-sale certificate. */
  project_name?: string
  /** The URL of a web page that shows which homes of the project are already sold. */
  source?: string
  /** The total floor area that the developer may sell with the pre-sale certificate, in ㎡. */
  jz_mj?: Numeric
  /** The number of homes and other units that the developer may sell with the pre-sale certificate. */
  ys_ts?: Numeric
  /** The floor area of the homes that the developer may sell with the pre-sale certificate, in ㎡. */
  zz_mj?: Numeric
  /** The number of homes that the developer may sell with the pre-sale certificate. */
  zz_ts?: Numeric
  /**
   * The floor area of the shops and other non-residential units that the developer may sell with the pre-sale
   * certificate, in ㎡.
   */
  fzz_mj?: Numeric
  /** The number of shops and other non-residential units that the developer may sell with the pre-sale certificate. */
  fzz_ts?: Numeric
}

/**
 * A price of a new-home project at one time, as part of its price history. The chart shows `year`, `month` and `price`,
 * the table below the chart shows the other fields.
 */
export interface PriceHistoryRecord {
  year: Numeric
  month: Numeric
  price: Numeric
  date_add: string
  dj: Numeric
  dj_unit_title?: string
  /** A note about one price in the project's price history, for example to which buildings this price applies. */
  bdsm?: string
}
