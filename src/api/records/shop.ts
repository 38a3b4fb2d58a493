import type { Numeric } from '../types'
import type { CommentSummaryRecord } from './content'
import type { RentRecord, SaleRecord } from './listing'
import type { Owned } from './person'

/** The average ratings that a broker or an adviser has received in reviews. */
export interface ShopRatingRecord extends CommentSummaryRecord {
  id?: number
  nickname?: string
  avg_score?: Numeric
}

/** A news item that an agency has published in its shop. */
export interface CompanyNewsRecord {
  id: number
  title: string
  user_id?: number
  /** Always "gongsidongtai" (company news). */
  category?: string
  thumb?: string
  /** The text of the news item, as HTML. */
  content?: string
  /** 1 if the site's staff have approved the news item. Until then, other users cannot see it. */
  checked?: Numeric
  created_at?: string
}

/** A recommendation sheet: a list of listings that a broker has selected for a client. */
export interface SubjectRecord extends Owned {
  id: number
  title: string
  /** 1 if the site's staff have approved the recommendation sheet. */
  checked?: Numeric
  share_desc?: string
  share_icon?: string
  clicks?: Numeric
  /** "sales" for resale listings, anything else for rental listings. */
  object_type?: string
  object?: (SaleRecord & RentRecord)[]
}
