/** The online selections: events in which buyers pick a room and secure it. */
import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { RoomRecord } from './room'

export interface ChooseRoomRecord {
  id: number
  title: string
  house?: Pick<HouseRecord, 'id' | 'title' | 'thumb'>
  background_image?: string
  background_color?: string
  date_end?: string
  /** The rules, as plain text. */
  notes?: string
  coupon?: CouponRecord
  /** 1: whoever is logged in gets the coupon without asking. */
  is_auto_receive?: Flag
  /** Added by the site to the number of watchers. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** 1: it sells only to those on a list; `inside_permission` tells that the user is one of them. */
  is_inside?: Flag
  inside_permission?: Numeric | boolean
  /** As a room carries it: how many orders the user has made in it, and whether one is for that room. */
  deposit_count?: Numeric
  is_payment?: Flag
}

export interface OnlineRoomRecord extends RoomRecord {
  /** Its floor plan, whose pictures stand in for the room's own. */
  type_id?: Numeric
  yimaojian_title?: string
  /** Sums, each with its unit. */
  price_total?: Numeric
  price_discount?: Numeric
  price_discount_after?: Numeric
  price_parking?: Numeric
  price_storeroom?: Numeric
  price_carport?: Numeric
  /** The deposit in yuan; with 0 an order is free. */
  price_yuyue?: Numeric
  /** The most orders that one user may make. */
  num_allow?: Numeric
  choose_rooms?: ChooseRoomRecord[]
}

export interface HallTabRecord {
  title: string
  build_id: Numeric
  num_unit: Numeric
}

/** A building of the hall. The server calls its units `build`, their floors `unit`, and the rooms `fanghao`. */
export interface HallBuildRecord {
  title: string
  build?: { num_unit: Numeric; unit?: { num_floor: Numeric; fanghao?: RoomRecord[] }[] }[]
}

export interface CouponRecord {
  id: number
  /** 0: `price_deduction` yuan come off the deposit. */
  type?: Numeric
  price_deduction?: Numeric
}

/** A coupon that the user has claimed. */
export interface CouponEnrolRecord {
  id: number
  coupon?: CouponRecord
}

/** Somebody who came into a selection, and what they booked there. */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string }
  title?: string
  action_at?: string
}
