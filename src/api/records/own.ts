/** Types for the logged-in member's own bookings, sign-ups, prizes, favourites, reviews and voting contests. */
import type { Flag, Numeric } from '../types'
import type { CommentRecord } from './content'
import type { CondoTourRecord, GroupbuyRecord, RedPacketRecord } from './offer'
import type { Link } from './parts'
import type { VoteObjectRecord } from './vote'

export interface MyAppointmentRecord {
  id: number
  object_id: number
  object?: { thumb?: string; title?: string }
  name?: string
  phone?: string
  /** The time at which the member wants to view the home. */
  date_appointment?: string
  /** The start of the flash sale, if the member has reserved a home in a flash sale. */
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

/** A coupon, or a sign-up for an offer such as a group buy. */
interface VoucherRecord {
  id: number
  /** The phone number that the member gave when they signed up. */
  phone?: string
  /** The member shows this code at the sales office of the new-home project. */
  code?: string
  /** Whether the code has been used: 0 means no, any other value means yes. */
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

/** A prize that the user has won in a game. */
export interface WonPrize {
  prize_title?: string
  prize_desc?: string
  /** Whether the winner has collected the prize: 1 not yet, 2 collected, 3 expired, 4 invalid. */
  redeem_status?: Numeric
  redeem_status_title?: string
  redeem_start_time?: string
  redeem_end_time?: string
}

/** A prize that the member has won in a lottery campaign. */
export interface PrizeRecord extends WonPrize {
  id: number
  lottery?: Link
}

/** A listing, a shop or another record that the member has saved as a favourite. */
export interface BookmarkRecord {
  /** The id of the listing or other record itself. The app sends this id to remove the record from the favourites. */
  id: number
  title?: string
  thumb?: string
  /** When the member saved the record. */
  created_at?: string
  zj?: Numeric
  zj_unit_title?: string
  bottomType2?: string
  /** Whether the saved listing is still online. Missing for any other record. */
  is_valid?: Flag
  /** When the home in the saved listing was sold or let. Empty if the home is still available. */
  date_deal?: string
  avatar?: string
  nickname?: string
  company?: string
  account_type_key?: string
  account_type_title?: string
}

export interface MyCommentRecord extends Omit<CommentRecord, 'object'> {
  /** The record that the member has reviewed. The name of a shop is in `nickname`, any other name in `title`. */
  object?: { nickname?: string; title?: string }
  images?: string[]
}

/** A voting contest in which the member is a candidate. `votes` is the number of votes that the member has received. */
export type MyVoteRecord = Pick<VoteObjectRecord, 'id' | 'title' | 'thumb' | 'votes' | 'project'>
