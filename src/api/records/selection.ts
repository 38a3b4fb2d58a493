/**
 * Types for online sales events, in which buyers choose a new home in the app and order it. The server calls such an
 * event `choose_room`, and a home a room.
 */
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
  /** The rules of the online sales event, as plain text. */
  notes?: string
  coupon?: CouponRecord
  /** Whether each logged-in user gets the coupon of the online sales event automatically, without claiming it. */
  is_auto_receive?: Flag
  /** A number that the app adds to the real number of viewers, to make the online sales event look more popular. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** Whether only people on a guest list can buy a home in the online sales event. */
  is_inside?: Flag
  /** Whether the logged-in user is on the guest list of the online sales event. */
  inside_permission?: Numeric | boolean
  /**
   * The number of homes that the logged-in user has ordered in the online sales event. Missing in most responses: the
   * server only sends this number together with the data of a home.
   */
  deposit_count?: Numeric
  /**
   * The server only sends this field when the app requests the data of a single home (`choose-room/room/get`). It tells
   * whether the logged-in user has ordered this home. The server's name is misleading, because some orders are free.
   */
  is_payment?: Flag
}

export interface OnlineRoomRecord extends RoomRecord {
  /**
   * The id of the home's floor plan. If the home has one, the app shows the pictures of the floor plan instead of the
   * home's own pictures.
   */
  type_id?: Numeric
  yimaojian_title?: string
  /**
   * The original price of the home, as a text with its unit, such as "286.00万元" (2.86 million yuan). If there is no
   * price, the server can also send the number 0, so the type is `Numeric` (a number or a text). The same applies to
   * the other prices of the home, except `price_yuyue`.
   */
  price_total?: Numeric
  price_discount?: Numeric
  price_discount_after?: Numeric
  price_parking?: Numeric
  price_storeroom?: Numeric
  price_carport?: Numeric
  /** The deposit that a buyer has to pay to order the home, in yuan. 0 if the order is free. */
  price_yuyue?: Numeric
  /** The maximum number of homes that a user can order in the online sales event. */
  num_allow?: Numeric
  choose_rooms?: ChooseRoomRecord[]
}

export interface HallTabRecord {
  title: string
  build_id: Numeric
  num_unit: Numeric
}

/**
 * A building with homes that are for sale in an online sales event. The server's field names are misleading: `build`
 * contains the entrances of the building, `unit` the floors behind an entrance, and `fanghao` the homes on a floor.
 */
export interface HallBuildRecord {
  title: string
  build?: { num_unit: Numeric; unit?: { num_floor: Numeric; fanghao?: RoomRecord[] }[] }[]
}

export interface CouponRecord {
  id: number
  /**
   * 0 if the coupon reduces the deposit for a home by `price_deduction` yuan. Coupons of other types do not change the
   * deposit.
   */
  type?: Numeric
  price_deduction?: Numeric
}

/** A coupon that the logged-in user has claimed. */
export interface CouponEnrolRecord {
  id: number
  coupon?: CouponRecord
}

/**
 * A user's visit to an online sales event, or their booking of a home there. The `title` of a booking says what the
 * user has booked.
 */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string }
  title?: string
  action_at?: string
}
