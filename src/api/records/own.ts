/** Types for the logged-in member's own bookings, sign-ups, prizes, favourites, reviews and voting contests. */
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
  /** The time at which the member wants to view the home. */
  date_appointment?: string
  /**
   * The time at which the flash sale of a special-price home starts. Only present if the member has reserved such a
   * home, not if they have booked a viewing.
   */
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
 * A coupon, or a sign-up for an offer such as a group buy. The member gets a code and shows it at the sales office of
 * the new-home project. The staff there mark the code as used.
 */
interface VoucherRecord {
  id: number
  /**
   * The member's phone number. To use a coupon or an offer, the member shows this number and the `code` at the sales
   * office.
   */
  phone?: string
  code?: string
  /** Whether the member has already used the coupon or the offer: 0 means no, any other value means yes. */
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
  /** Whether the member has collected the prize: 1 not yet, 2 collected, 3 expired, 4 invalid. */
  redeem_status: Numeric
  redeem_status_title?: string
  prize_title?: string
  prize_desc?: string
  redeem_start_time?: string
  redeem_end_time?: string
}

/**
 * A listing, a shop or another record that the member has saved as a favourite. `created_at` is the time at which the
 * member saved it. All other fields come from the saved record.
 */
export interface BookmarkRecord {
  id: number
  title?: string
  thumb?: string
  created_at?: string
  zj?: Numeric
  zj_unit_title?: string
  bottomType2?: string
  /**
   * Whether the saved listing is still online. Missing if the member has saved another kind of record, such as a shop.
   */
  is_valid?: Flag
  /**
   * The time at which the home in the saved listing was sold or let. Empty if the home is still available, or if the
   * member has saved another kind of record.
   */
  date_deal?: string
  avatar?: string
  nickname?: string
  company?: string
  account_type_key?: string
  account_type_title?: string
}

export interface MyCommentRecord extends Omit<CommentRecord, 'object'> {
  /**
   * The record that the member has reviewed. The name of a shop is in `nickname`, the name of any other record in
   * `title`.
   */
  object?: { nickname?: string; title?: string }
  images?: string[]
}

/** A voting contest in which the member is a candidate. `votes` is the number of votes that the member has received. */
export interface MyVoteRecord {
  id: number
  title: string
  thumb?: string
  votes?: Numeric
  project?: { id: number; begin_time?: string; end_time?: string }
}
