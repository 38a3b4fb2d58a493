import type { Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** News about a project, such as the start of sales or a new pre-sale certificate. */
export interface HouseNewsRecord {
  id: number
  title: string
  house_id?: number
  house?: Pick<HouseRecord, 'id' | 'title' | 'house_developer'>
  /** The key of the news category, such as "loupandongtai" (sales news) or "yushouzheng" (pre-sale certificate). */
  category?: string
  category_title?: string
  /** The text of the news, as HTML. */
  content?: string
  tujis?: Picture[]
  /** The date of the event that the news reports. */
  date_add?: string
  /** The time at which the news was published. */
  created_at?: string
  /** The buildings that the news is about, as text. */
  build_title?: string
  /** The date on which the pre-sale certificate was issued. */
  cert_checked_date?: string
  /** The homes that may be sold with the pre-sale certificate, as text. */
  presell_range?: string
  /** The name of the project on the pre-sale certificate. */
  project_name?: string
  /** The URL of a web page that lists which homes are sold. */
  source?: string
  /** The floor area that the pre-sale certificate covers, in ㎡. */
  jz_mj?: Numeric
  /** The number of homes and other units that the pre-sale certificate covers. */
  ys_ts?: Numeric
  /** The residential floor area that the pre-sale certificate covers, in ㎡. */
  zz_mj?: Numeric
  /** The number of homes that the pre-sale certificate covers. */
  zz_ts?: Numeric
  /** The non-residential floor area that the pre-sale certificate covers, in ㎡. */
  fzz_mj?: Numeric
  /** The number of non-residential units that the pre-sale certificate covers. */
  fzz_ts?: Numeric
}

/** An entry of a project's price history. The chart uses the first three fields, the table uses the others. */
export interface PriceHistoryRecord {
  year: Numeric
  month: Numeric
  price: Numeric
  date_add: string
  dj: Numeric
  dj_unit_title?: string
  /** The project's note on this price. */
  bdsm?: string
}
