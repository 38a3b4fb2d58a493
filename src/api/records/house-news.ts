import type { Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'

/** What has happened at a project: sales news, a pre-sale certificate, an opening. */
export interface HouseNewsRecord {
  id: number
  title: string
  house_id?: number
  house?: Pick<HouseRecord, 'id' | 'title' | 'house_developer'>
  /** "loupandongtai" is sales news, "yushouzheng" a certificate. */
  category?: string
  category_title?: string
  /** Rich text. */
  content?: string
  tujis?: Picture[]
  /** When it happened, and when it was published. */
  date_add?: string
  created_at?: string
  /** The buildings that it is about, and what may be sold in them. */
  build_title?: string
  /** When a certificate was issued. */
  cert_checked_date?: string
  presell_range?: string
  /** The project's name on the certificate, and the web address of its table of sales. */
  project_name?: string
  source?: string
  /** The area and the units that it covers: all, the residential ("zz") ones, and the others. */
  jz_mj?: Numeric
  ys_ts?: Numeric
  zz_mj?: Numeric
  zz_ts?: Numeric
  fzz_mj?: Numeric
  fzz_ts?: Numeric
}

/** An entry of a project's price history. The chart reads the first three fields, the table the rest. */
export interface PriceHistoryRecord {
  year: Numeric
  month: Numeric
  price: Numeric
  date_add: string
  dj: Numeric
  dj_unit_title?: string
  /** A note on the price. */
  bdsm?: string
}
