import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'

/** Anything of a project that one can sign up for. */
export interface OfferRecord {
  id: number
  title: string
  thumb?: string
  house_id?: number
  /** What is offered, in words. */
  discount?: string
  /** 0 or empty: free. Anything else: `deposit` yuan are paid first. */
  type?: Numeric
  deposit?: Numeric
  enroll_count?: number
  /** Added by the site to the count it shows. */
  virtual_enrolls?: number
  /** The start. */
  created_at?: string
  date_end?: string
}

export interface EnrollRecord {
  name: string
  /** Masked by the server. */
  phone: string
  user?: PersonRecord
  house?: Link
}

interface Gathering extends OfferRecord {
  house?: HouseRecord
  /** Rich text. */
  content?: string
  address?: string
  phone?: string
  enrolls?: EnrollRecord[]
}

export interface GroupbuyRecord extends Gathering {
  is_end?: Flag
  /** Places. */
  num_ks?: number
  /** The group price, in words. */
  tgj?: string
  /** 1: an agreement must be accepted; with `protocol_agree` 1 it starts ticked. */
  protocol_open?: Flag
  protocol_agree?: Flag
  protocol_content?: string
}

/** A viewing tour by coach. */
export interface CondoTourRecord extends Gathering {
  tujis?: Picture[]
  date_gather?: string
  /** Places. */
  num_enroll?: number
  /** The projects on the route. */
  houses?: HouseRecord[]
}

export interface RedPacketRecord extends OfferRecord {
  house_title?: string
  /** Its value in yuan. */
  money?: Numeric
  /** Packets offered, and packets taken. */
  num_red?: number
  num_enroll?: number
  share_title?: string
  share_desc?: string
  share_icon?: string
  user?: PersonRecord
}

/** One room below its market price. With `date_start` it is reserved first, and then goes in a flash sale. */
export interface SpecialRoomRecord extends OfferRecord, Rooms {
  house_title?: string
  house?: HouseRecord
  tujis?: Picture[]
  /** Building, unit, floor, the building's floors, and the room's number on its floor. */
  lh?: Numeric
  unit?: Numeric
  szlc?: Numeric
  zlc?: Numeric
  fh?: Numeric
  /** Empty or 0 while it is on sale. */
  status?: Numeric
  zxcd_title?: string
  cx_title?: string
  mj?: Numeric
  /** The special total and the market's, in 万; `dj` is in yuan per ㎡. */
  zj?: Numeric
  yj?: Numeric
  dj?: Numeric
  date_start?: string
  /** The reservations. */
  enrolls?: { user_id: Numeric }[]
}
