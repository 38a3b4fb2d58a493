/** The bookings and enrolments that visitors have sent for a project or a listing, as its staff see them. */
import type { Id, Numeric } from '../types'
import type { SpecialRoomRecord } from './offer'
import type { Label, Link } from './parts'

interface LeadRecord {
  id: Id
  name?: string
  phone?: string
  created_at?: string
  /** The browser or phone from which the visitor has sent the form. */
  user_agent?: string
}

/** The offer in which a visitor has enrolled, and the project that makes the offer. */
export interface ProjectOffer {
  title?: string
  house?: Link
}

export interface AppointmentRecord extends LeadRecord {
  /** The project or listing that the visitor wants to view. Some rows have no such object, but only a `title`. */
  object?: { title?: string }
  title?: string
  /** The time of the viewing. */
  date_appointment?: string
  intention_title?: string
}

/** A follow-up: a note by the staff about an appointment, or about a request for a home. */
export interface FollowRecord {
  id: Id
  user_id?: Id
  intention?: string
  intention_title?: string
  /** The type of the follow-up, such as "日常回访" (regular contact). */
  gjlx_title?: string
  /** The means of contact, such as "电话" (phone). */
  gjfs_title?: string
  content?: string
  date_next?: string
  content_next?: string
  created_at?: string
}

export interface ActivityEnrollRecord extends LeadRecord {
  houses_activity?: ProjectOffer
}

export interface SpecialEnrollRecord extends LeadRecord {
  houses_special?: SpecialRoomRecord
  /** The number of the visitor's identity card. */
  code?: string
}

export interface HouseSubscriptionRecord extends LeadRecord {
  house_id?: Id
  house_title?: string
  category?: string | string[]
  category_title?: Label[]
}

/**
 * An enrolment in an offer, for which the visitor gets a code. The visitor shows the code at the sales office, where
 * the staff redeem it.
 */
export interface RedeemableRecord extends LeadRecord {
  /** 0 or empty until the staff have redeemed the code. */
  status?: Numeric
  date_valid?: string
}

export interface RedPacketEnrollRecord extends RedeemableRecord {
  red_packet?: ProjectOffer
}

export interface GroupbuyEnrollRecord extends RedeemableRecord {
  houses_groupbuy?: ProjectOffer
}
