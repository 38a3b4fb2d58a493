/** Types for the bookings and sign-ups that advisers and brokers receive from visitors. */
import type { Id, Numeric } from '../types'
import type { SpecialRoomRecord } from './offer'
import type { Label, Link } from './parts'

interface LeadRecord {
  id: Id
  name?: string
  phone?: string
  created_at?: string
  /** The user agent of the browser or phone from which the visitor has sent the form. */
  user_agent?: string
}

/** An offer for which a visitor has signed up, such as a group buy, and the new-home project that makes this offer. */
export interface ProjectOffer {
  title?: string
  house?: Link
}

export interface AppointmentRecord extends LeadRecord {
  /** The project or listing that the visitor wants to view. If `object` is missing, `title` contains the name. */
  object?: { title?: string }
  title?: string
  /** The time at which the visitor wants to view the home. */
  date_appointment?: string
  intention_title?: string
}

/** A follow-up: a note by an adviser or a broker about a contact with a visitor. */
export interface FollowRecord {
  id: Id
  user_id?: Id
  intention?: string
  intention_title?: string
  /** The type of contact with the visitor, such as "日常回访" (regular contact). */
  gjlx_title?: string
  /** How the adviser or broker has contacted the visitor, such as "电话" (by phone). */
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
 * A visitor's sign-up for an offer. The visitor gets a code and shows it at the sales office of the project, where the
 * staff mark it as used.
 */
export interface RedeemableRecord extends LeadRecord {
  /** Whether the visitor's code has been used. 0 or empty means no. */
  status?: Numeric
  date_valid?: string
}

export interface RedPacketEnrollRecord extends RedeemableRecord {
  red_packet?: ProjectOffer
}

export interface GroupbuyEnrollRecord extends RedeemableRecord {
  houses_groupbuy?: ProjectOffer
}
