/**
 * Types for online selections: sales events in which buyers choose a new home in the app and order it. The server calls
 * a home a room.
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
  /** The rules of the sales event, as plain text. */
  notes?: string
  coupon?: CouponRecord
  /** Whether the app automatically gives the coupon of this sales event to each user who is logged in. */
  is_auto_receive?: Flag
  /** A number that makes the sales event look more popular. The app adds it to the real number of viewers. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** Whether only people on a guest list can buy a home in this sales event. */
  is_inside?: Flag
  /** Whether the logged-in user is on the guest list of this sales event. */
  inside_permission?: Numeric | boolean
  /**
   * The number of homes that the logged-in user has ordered in this sales event. Only present if the event is part of
   * an `OnlineRoomRecord`.
   */
  deposit_count?: Numeric
  /**
   * Whether the logged-in user has ordered this home. Only present if the event is part of the home's
   * `OnlineRoomRecord`.
   */
  is_payment?: Flag
}

export interface OnlineRoomRecord extends RoomRecord {
  /**
   * The id of the home's floor plan. If there is one, the app shows the pictures of the floor plan instead of those of
   * the home.
   */
  type_id?: Numeric
  yimaojian_title?: string
  /**
   * The original price of the home, as a text with its unit, such as "286.00万元". The other prices, up to
   * `price_carport`, have the same format.
   */
  price_total?: Numeric
  price_discount?: Numeric
  price_discount_after?: Numeric
  price_parking?: Numeric
  price_storeroom?: Numeric
  price_carport?: Numeric
  /** The deposit that the user pays to order the home, in yuan. If it is 0, the user pays nothing. */
  price_yuyue?: Numeric
  /** The maximum number of homes that a user can order in the sales event. */
  num_allow?: Numeric
  choose_rooms?: ChooseRoomRecord[]
}

export interface HallTabRecord {
  title: string
  build_id: Numeric
  num_unit: Numeric
}

/**
 * A building with homes that buyers can choose in an online selection. Its field names are misleading: `build` contains
 * the entrances of the building, `unit` the floors behind an entrance, and `fanghao` the homes on a floor.
 */
export interface HallBuildRecord {
  title: string
  build?: { num_unit: Numeric; unit?: { num_floor: Numeric; fanghao?: RoomRecord[] }[] }[]
}

export interface CouponRecord {
  id: number
  /**
   * 0 if the coupon reduces the deposit for a home by `price_deduction` yuan. Any other coupon does not change the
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

/** A person who has visited an online selection or booked something in it. `title` says what the person has booked. */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string }
  title?: string
  action_at?: string
}
