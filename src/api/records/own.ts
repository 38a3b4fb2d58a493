/** The member's own bookings, enrolments, prizes, favourites, reviews and votes. */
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
  /** The start of the flash sale. Only set if the member has reserved a home at a special price. */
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

/**
 * An enrolment or a coupon for which the member gets a code. The member shows the code at the sales office, where the
 * staff redeem it.
 */
interface VoucherRecord {
  id: number
  /** The member's phone number. To redeem the code, the staff also need this number. */
  phone?: string
  code?: string
  /** 0 until the staff have redeemed the code. */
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

/** A prize that the member has won in a lottery campaign. */
export interface PrizeRecord {
  id: number
  lottery?: Link
  /** The state of the prize: 1 not redeemed, 2 redeemed, 3 expired, 4 invalid. */
  redeem_status: Numeric
  redeem_status_title?: string
  prize_title?: string
  prize_desc?: string
  redeem_start_time?: string
  redeem_end_time?: string
}

/**
 * One of the member's favourites, such as a listing or a shop. `created_at` is the time at which the member saved it.
 * All other fields are those of the listing or shop itself.
 */
export interface BookmarkRecord {
  id: number
  title?: string
  thumb?: string
  created_at?: string
  zj?: Numeric
  zj_unit_title?: string
  bottomType2?: string
  /** Whether a favourite listing is still online. */
  is_valid?: Flag
  /** The time at which a favourite listing was sold or let. Empty before. */
  date_deal?: string
  avatar?: string
  nickname?: string
  company?: string
  account_type_key?: string
  account_type_title?: string
}

export interface MyCommentRecord extends Omit<CommentRecord, 'object'> {
  /** The record that the member has reviewed. A shop has a nickname, all other records have a title. */
  object?: { nickname?: string; title?: string }
  images?: string[]
}

/** A vote in which the member is a candidate, with the votes that they have received. */
export interface MyVoteRecord {
  id: number
  title: string
  thumb?: string
  votes?: Numeric
  project?: { id: number; begin_time?: string; end_time?: string }
}
