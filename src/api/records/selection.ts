/** Types for online sales events, in which buyers order new homes. The server calls such an event `choose_room`. */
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
  /** The rules of the event, as plain text. */
  notes?: string
  coupon?: CouponRecord
  /** Whether each logged-in user gets the coupon without claiming it. */
  is_auto_receive?: Flag
  /** The app adds this number to the real number of viewers, so that the event looks more popular. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** Whether only people on a guest list can buy a home in the event. */
  is_inside?: Flag
  /** Whether the logged-in user is on the guest list. */
  inside_permission?: Numeric | boolean
}

/** An event in a home's list of events. */
export interface HomeEventRecord extends ChooseRoomRecord {
  /** How many homes the logged-in user has ordered in the event. */
  deposit_count?: Numeric
  /** Whether the logged-in user has ordered this home. */
  is_payment?: Flag
}

/** A price with its unit, such as "286.00万元" (2.86 million yuan). Empty or 0 if there is no price. */
type PriceText = string | 0

/** A home that buyers can order in online sales events. */
export interface OnlineRoomRecord extends RoomRecord {
  /** The id of the home's floor plan. If there is one, the app shows its pictures instead of those of the home. */
  type_id?: Numeric
  yimaojian_title?: string
  price_total?: PriceText
  price_discount?: PriceText
  price_discount_after?: PriceText
  price_parking?: PriceText
  price_storeroom?: PriceText
  price_carport?: PriceText
  /** The deposit for ordering the home, in yuan. 0 if the order is free. */
  price_yuyue?: Numeric
  /** The maximum number of orders per user. */
  num_allow?: Numeric
  choose_rooms?: HomeEventRecord[]
}

export interface HallTabRecord {
  title: string
  build_id: Numeric
  num_unit: Numeric
}

/** A building in an online sales event. */
export interface HallBuildRecord {
  title: string
  /** The entrances of the building. */
  build?: HallEntrance[]
}

interface HallEntrance {
  num_unit: Numeric
  /** The floors behind this entrance. */
  unit?: HallFloor[]
}

interface HallFloor {
  num_floor: Numeric
  /** The homes on this floor. */
  fanghao?: RoomRecord[]
}

export interface CouponRecord {
  id: number
  /**
   * 0 if the coupon reduces the deposit for a home by `price_deduction` yuan. Other coupons do not change the deposit.
   */
  type?: Numeric
  price_deduction?: Numeric
}

/** A coupon that the logged-in user has claimed. */
export interface CouponEnrolRecord {
  id: number
  coupon?: CouponRecord
}

/** A user's visit to an online sales event, or their booking of a home there. Only a booking has a `title`. */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string }
  title?: string
  action_at?: string
}
