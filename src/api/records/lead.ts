/** What visitors leave on a project or a listing, as its staff see it. */
import type { Id, Numeric } from '../types'
import type { SpecialRoomRecord } from './offer'
import type { Label, Link } from './parts'

interface LeadRecord {
  id: Id
  name?: string
  phone?: string
  created_at?: string
  /** Of the browser that it was sent from. */
  user_agent?: string
}

/** An offer as its enrolments carry it. */
export interface ProjectOffer {
  title?: string
  house?: Link
}

export interface AppointmentRecord extends LeadRecord {
  /** What is to be viewed. Some rows have only its `title`. */
  object?: { title?: string }
  title?: string
  /** The time of the viewing. */
  date_appointment?: string
  intention_title?: string
}

/** A follow-up of an appointment or a demand. */
export interface FollowRecord {
  id: Id
  user_id?: Id
  intention?: string
  intention_title?: string
  /** Its kind, and its way. */
  gjlx_title?: string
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
  /** The number of the ID card. */
  code?: string
}

export interface HouseSubscriptionRecord extends LeadRecord {
  house_id?: Id
  house_title?: string
  category?: string | string[]
  category_title?: Label[]
}

/** An enrolment whose code is redeemed at the sales office. */
export interface RedeemableRecord extends LeadRecord {
  /** Set once it is redeemed. */
  status?: Numeric
  date_valid?: string
}

export interface RedPacketEnrollRecord extends RedeemableRecord {
  red_packet?: ProjectOffer
}

export interface GroupbuyEnrollRecord extends RedeemableRecord {
  houses_groupbuy?: ProjectOffer
}
