/** The buildings of a project, their rooms, and the online selections in which rooms are sold. */
import type { Id, Numeric } from '../types'
import type { HouseRecord, HouseTypeRecord } from './house'
import type { Picture, Rooms } from './parts'

export interface BuildRecord {
  id: number
  title: string
  /** Where its marker stands on the sand table, in pixels of that picture. */
  seat?: Numeric[] | null
  cate_status?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  /** How many units, storeys and homes it has. */
  unit?: Numeric
  num_floor?: Numeric
  num_hushu?: Numeric
  /** The lifts, in words. */
  elevator?: string
  houses_types?: HouseTypeRecord[]
}

/** One unit of the building `id`. */
export interface BuildUnitRecord {
  id: Id
  title: string
  unit?: Numeric | null
}

export interface RoomRecord extends Rooms {
  /** 0 or empty: a gap in the floor. */
  id: Id
  build?: { title?: string; num_floor?: Numeric; house_id?: number; house?: HouseRecord | null } | null
  /** 0 in a building without units. */
  num_unit?: Numeric
  num_floor?: Numeric
  num_room?: Numeric
  room_no?: string
  /** Nothing or 0: unsold. 1: sold. 2: locked. 3: details on request. */
  status?: Numeric | null
  status_title?: string
  /** 1: its price is filed with the authorities, as `beian_price`. Both prices are yuan for a ㎡. */
  beian_status?: Numeric
  beian_price?: Numeric | null
  price?: Numeric
  /** Gross and net area in ㎡. */
  jzmj?: Numeric
  tnmj?: Numeric
  /** Orientation. */
  cx_title?: string
  layerheight?: Numeric
  yangtai_title?: string
  tujis?: Picture[]
}

type Keyed<Item> = Record<string, Item> | null

export interface RoomTableRecord {
  id: Id
  title: string
  units?: Keyed<{ title: string; floors?: Keyed<{ title: string; rooms?: Keyed<RoomRecord> }> }>
}

/** An online selection. */
export interface ChooseRoomRecord {
  id: number
  title: string
  house?: Pick<HouseRecord, 'id' | 'title' | 'thumb'> | null
  background_image?: string
  background_color?: string
  date_end?: string
  /** The rules, as plain text. */
  notes?: string
  coupon?: CouponRecord | null
  /** 1: whoever is logged in gets the coupon without asking. */
  is_auto_receive?: Numeric
  /** Added by the site to the number of watchers. */
  virtual_clicks?: Numeric
  title_transmit?: string
  content_transmit?: string
  image_transmit?: string

  /** 1: it sells only to those on a list; `inside_permission` tells that the user is one of them. */
  is_inside?: Numeric
  inside_permission?: Numeric | boolean
  /** As a room carries it: how many orders the user has made in it, and whether one is for that room. */
  deposit_count?: Numeric
  is_payment?: Numeric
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
  price_yuyue?: Numeric | null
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
  coupon?: CouponRecord | null
}

/** Somebody who came into a selection, and what they booked there. */
export interface SelectionVisitRecord {
  avatar?: string
  client_name?: string
  user?: { avatar?: string; nickname?: string } | null
  title?: string
  action_at?: string
}
