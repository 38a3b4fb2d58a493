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
  /** The date on which the reported event happened, for example the start of sales. */
  date_add?: string
  /** The time at which the news was published. */
  created_at?: string
  /** The names of the project's buildings that the news is about, as text. */
  build_title?: string
  /** The date on which the authorities issued the pre-sale certificate. */
  cert_checked_date?: string
  /** A text that says which homes may be sold with the pre-sale certificate. */
  presell_range?: string
  /** The name of the project, as it is written on the pre-sale certificate. */
  project_name?: string
  /** The URL of a web page that shows which homes of the project are already sold. */
  source?: string
  /** The total floor area that may be sold with the pre-sale certificate, in ㎡. */
  jz_mj?: Numeric
  /** The total number of homes and other units that may be sold with the pre-sale certificate. */
  ys_ts?: Numeric
  /** The floor area of the homes that may be sold with the pre-sale certificate, in ㎡. */
  zz_mj?: Numeric
  /** The number of homes that may be sold with the pre-sale certificate. */
  zz_ts?: Numeric
  /**
   * The floor area of the shops and other non-residential units that may be sold with the pre-sale certificate, in ㎡.
   */
  fzz_mj?: Numeric
  /** The number of shops and other non-residential units that may be sold with the pre-sale certificate. */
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
  /** A note in which the project explains this price. */
  bdsm?: string
}
