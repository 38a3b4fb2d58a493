/** What a member has booked, joined, won, marked or written elsewhere in the app. */
import type { Flag, Numeric } from '../types'
import type { CommentRecord } from './content'
import type { CondoTourRecord, GroupbuyRecord, RedPacketRecord } from './offer'
import type { Link } from './parts'

export interface MyAppointmentRecord {
  id: number
  object_id: number
  object?: { thumb?: string; title?: string }
  name?: string
  phone?: string
  /** The time of the viewing. */
  date_appointment?: string
  /** When the sale of a reserved special-price home starts. */
  date_start?: string
  created_at?: string
  overdue?: Numeric | boolean
}

export interface TourEnrolRecord {
  id: number
  condo_tour_id: number
  condo_tour?: CondoTourRecord
  house?: Link
}

/** An enrolment that is redeemed on site by its code. */
interface VoucherRecord {
  id: number
  /** It is redeemed by the code and this number together. */
  phone?: string
  code?: string
  /** 0 until it is used. */
  status?: Numeric
  date_valid?: string
}

export interface GroupbuyEnrolRecord extends VoucherRecord {
  house_groupbuy_id: number
  houses_groupbuy?: GroupbuyRecord
}

export interface RedPacketEnrolRecord extends VoucherRecord {
  red_packet?: RedPacketRecord & { house?: Link }
}

export interface MyCouponRecord extends VoucherRecord {
  coupon?: { title_coupon?: string; type_title?: string }
  house?: Link
  status_title?: string
}

/** A prize of a lucky draw. */
export interface PrizeRecord {
  id: number
  lottery?: Link
  /** 1 not redeemed, 2 redeemed, 3 expired, 4 invalid. */
  redeem_status: Numeric
  redeem_status_title?: string
  prize_title?: string
  prize_desc?: string
  redeem_start_time?: string
  redeem_end_time?: string
}

/** A favourite: the marked record itself, with the time of its mark. */
export interface BookmarkRecord {
  id: number
  title?: string
  thumb?: string
  created_at?: string
  zj?: Numeric
  zj_unit_title?: string
  bottomType2?: string
  /** Of a listing: on the shelf, and since when it is sold or let. */
  is_valid?: Flag
  date_deal?: string
  avatar?: string
  nickname?: string
  company?: string
  account_type_key?: string
  account_type_title?: string
}

export interface MyCommentRecord extends Omit<CommentRecord, 'object'> {
  /** A shop has a nickname, anything else a title. */
  object?: { nickname?: string; title?: string }
  images?: string[]
}

/** One's entry in a vote. */
export interface MyVoteRecord {
  id: number
  title: string
  thumb?: string
  votes?: Numeric
  project?: { id: number; begin_time?: string; end_time?: string }
}
