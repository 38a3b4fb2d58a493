import type { Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** News about a new-home project, such as a pre-sale certificate, which allows the sale of unfinished homes. */
export interface HouseNewsRecord {
  id: number
  title: string
  house_id?: number
  house?: Pick<HouseRecord, 'id' | 'title' | 'house_developer'>
  /** The key of the category, such as "loupandongtai" (sales news) or "yushouzheng" (a new pre-sale certificate). */
  category?: string
  category_title?: string
  /** The text of the news, as HTML. */
  content?: string
  tujis?: Picture[]
  /** The date of the event, for example of the start of sales. The field's name is misleading. */
  date_add?: string
  /** The time at which the news was published. */
  created_at?: string
  /** The names of the buildings that the news is about, as text. */
  build_title?: string
  /** The date on which the pre-sale certificate was issued. */
  cert_checked_date?: string
  /** A text that says for which homes the pre-sale certificate is valid. */
  presell_range?: string
  /** The project's name on its pre-sale certificate. */
  project_name?: string
  /** The URL of a web page that shows which homes of the project are already sold. */
  source?: string
  /** The total floor area on the pre-sale certificate, in ㎡. */
  jz_mj?: Numeric
  /** The number of all units on the pre-sale certificate: homes, shops and others. */
  ys_ts?: Numeric
  /** The floor area of the homes on the pre-sale certificate, in ㎡. */
  zz_mj?: Numeric
  /** The number of homes on the pre-sale certificate. */
  zz_ts?: Numeric
  /** The floor area of the units on the pre-sale certificate that are not homes, such as shops, in ㎡. */
  fzz_mj?: Numeric
  /** The number of units on the pre-sale certificate that are not homes, such as shops. */
  fzz_ts?: Numeric
}

/**
 * An entry in the price history of a new-home project. The chart shows `year`, `month` and `price`, the table below the
 * chart shows the other fields.
 */
export interface PriceHistoryRecord {
  year: Numeric
  month: Numeric
  price: Numeric
  date_add: string
  dj: Numeric
  dj_unit_title?: string
  /** A note about the price, for example to which buildings it applies. */
  bdsm?: string
}
