/** Online selections: events in which buyers choose and order a new home. The server calls the home a room. */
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
  /** Whether every logged-in user gets the coupon automatically. */
  is_auto_receive?: Flag
  /** A number that makes the event look more popular. The app adds it to the displayed number of viewers. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** Whether only the people on a list may buy in this event. */
  is_inside?: Flag
  /** Whether the user is on the list of people who may buy. */
  inside_permission?: Numeric | boolean
  /** The number of homes that the user has ordered in this event. Only set in the `choose_rooms` of a home. */
  deposit_count?: Numeric
  /** Whether the user has ordered the home that contains this record in its `choose_rooms`. */
  is_payment?: Flag
}

export interface OnlineRoomRecord extends RoomRecord {
  /** The id of the home's floor plan. If it is set, the floor plan's pictures are shown instead of the home's own. */
  type_id?: Numeric
  yimaojian_title?: string
  /** The price of the home as text, such as "286.00万元". The next five prices also include their unit. */
  price_total?: Numeric
  price_discount?: Numeric
  price_discount_after?: Numeric
  price_parking?: Numeric
  price_storeroom?: Numeric
  price_carport?: Numeric
  /** The deposit for an order, in yuan. If it is 0, the order is free. */
  price_yuyue?: Numeric
  /** The maximum number of orders that a user may place in the event. */
  num_allow?: Numeric
  choose_rooms?: ChooseRoomRecord[]
}

export interface HallTabRecord {
  title: string
  build_id: Numeric
  num_unit: Numeric
}

/**
 * A building in the list of homes that an online selection offers. Despite the names, `build` contains the building's
 * units (entrances), `unit` the floors of a unit, and `fanghao` the homes on a floor.
 */
export interface HallBuildRecord {
  title: string
  build?: { num_unit: Numeric; unit?: { num_floor: Numeric; fanghao?: RoomRecord[] }[] }[]
}

export interface CouponRecord {
  id: number
  /** 0 if the coupon reduces the deposit by `price_deduction` yuan. */
  type?: Numeric
  price_deduction?: Numeric
}

/** A coupon that the user has claimed. */
export interface CouponEnrolRecord {
  id: number
  coupon?: CouponRecord
}

/** A visit to an online selection, or a booking in it. `title` names what the visitor has booked. */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string }
  title?: string
  action_at?: string
}
