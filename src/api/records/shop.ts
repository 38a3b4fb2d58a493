import type { Numeric } from '../types'
import type { CommentSummaryRecord } from './content'
import type { RentRecord, SaleRecord } from './listing'
import type { PersonRecord } from './person'

/** The average ratings of a broker or an adviser. */
export interface ShopRatingRecord extends CommentSummaryRecord {
  id?: number
  nickname?: string
  avg_score?: Numeric
}

/** A news item that an agency has published. */
export interface CompanyNewsRecord {
  id: number
  title: string
  user_id?: number
  /** The key of the category. It is always "gongsidongtai" (company news). */
  category?: string
  thumb?: string
  /** The text of the news item, as HTML. */
  content?: string
  /** 1 if the site has approved the news item. Only then is it public. */
  checked?: Numeric
  created_at?: string
}

/** A recommendation sheet: a list of listings that a broker has selected for a client. */
export interface SubjectRecord {
  id: number
  title: string
  /** 1 if the site has approved the sheet. */
  checked?: Numeric
  share_desc?: string
  share_icon?: string
  clicks?: Numeric
  /** The type of the listings on the sheet: "sales" for resale listings, anything else for rentals. */
  object_type?: string
  object?: (SaleRecord & RentRecord)[]
  user_id?: number
  user?: PersonRecord
}
