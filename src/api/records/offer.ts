import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'

/** An offer of a project in which users can enrol, such as a group buy or a viewing tour. */
export interface OfferRecord {
  id: number
  title: string
  thumb?: string
  house_id?: number
  /** The benefit that the offer gives, as text. */
  discount?: string
  /** 0 or empty if the offer is free. Otherwise the user has to pay `deposit` yuan to enrol. */
  type?: Numeric
  deposit?: Numeric
  enroll_count?: number
  /** A number that makes the offer look more popular. The app adds it to the displayed number of enrolments. */
  virtual_enrolls?: number
  /** The time at which the offer was created. The app shows it as the start of the offer. */
  created_at?: string
  date_end?: string
}

export interface EnrollRecord {
  name: string
  /** The phone number. The server masks a part of it. */
  phone: string
  user?: PersonRecord
  house?: Link
}

interface Gathering extends OfferRecord {
  house?: HouseRecord
  /** The description of the offer, as HTML. */
  content?: string
  address?: string
  phone?: string
  enrolls?: EnrollRecord[]
}

export interface GroupbuyRecord extends Gathering {
  is_end?: Flag
  /** The maximum number of participants. */
  num_ks?: number
  /** The price for the participants of the group buy, as text. */
  tgj?: string
  /** Whether the user has to accept an agreement to enrol. */
  protocol_open?: Flag
  /** Whether the checkbox for the agreement is already ticked when the form opens. */
  protocol_agree?: Flag
  protocol_content?: string
}

/** A tour by coach, on which buyers view several projects. */
export interface CondoTourRecord extends Gathering {
  tujis?: Picture[]
  date_gather?: string
  /** The maximum number of participants, despite the name. `enroll_count` is the current number. */
  num_enroll?: number
  /** The projects that the tour visits. */
  houses?: HouseRecord[]
}

/** A red packet: a voucher that users get in the app. The project's sales office redeems it. */
export interface RedPacketRecord extends OfferRecord {
  house_title?: string
  /** The value of the red packet in yuan. */
  money?: Numeric
  /** The number of red packets on offer. */
  num_red?: number
  /** The number of red packets that users have already taken. */
  num_enroll?: number
  share_title?: string
  share_desc?: string
  share_icon?: string
  user?: PersonRecord
}

/** A home that is sold below its market price. If it has a `date_start`, a flash sale begins at that time. */
export interface SpecialRoomRecord extends OfferRecord, Rooms {
  house_title?: string
  house?: HouseRecord
  tujis?: Picture[]
  /** The number of the building, such as 3 in "3#-2-1501": building 3, entrance 2, home 1501. */
  lh?: Numeric
  /** The number of the entrance, such as 2 in "3#-2-1501". */
  unit?: Numeric
  /** The floor on which the home is. */
  szlc?: Numeric
  /** The number of floors of the building. */
  zlc?: Numeric
  /** The number of the home on its floor, such as 1 in "3#-2-1501". */
  fh?: Numeric
  /** 0 or empty while the home is on sale. */
  status?: Numeric
  zxcd_title?: string
  cx_title?: string
  mj?: Numeric
  /** The special price in 万 (10,000 yuan). */
  zj?: Numeric
  /** The market price in 万 (10,000 yuan). */
  yj?: Numeric
  /** The price in yuan per ㎡. */
  dj?: Numeric
  date_start?: string
  /** The users who have reserved the home. */
  enrolls?: { user_id: Numeric }[]
}
