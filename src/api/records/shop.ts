import type { Numeric } from '../types'
import type { CommentSummaryRecord } from './content'
import type { RentRecord, SaleRecord } from './listing'
import type { PersonRecord } from './person'

/** How a broker or an adviser was rated. */
export interface ShopRatingRecord extends CommentSummaryRecord {
  id?: number
  nickname?: string
  avg_score?: Numeric
}

/** A news item of an agency. */
export interface CompanyNewsRecord {
  id: number
  title: string
  user_id?: number
  /** Always "gongsidongtai". */
  category?: string
  thumb?: string
  /** Rich text. */
  content?: string
  /** 1 once it is reviewed, and so public. */
  checked?: Numeric
  created_at?: string
}

/** A recommendation sheet: the listings that a broker has picked for a client. */
export interface SubjectRecord {
  id: number
  title: string
  /** 1 once it is approved. */
  checked?: Numeric
  share_desc?: string
  share_icon?: string
  clicks?: Numeric
  /** "sales"; anything else stands for rentals. */
  object_type?: string
  object?: (SaleRecord & RentRecord)[]
  user_id?: number
  user?: PersonRecord
}
