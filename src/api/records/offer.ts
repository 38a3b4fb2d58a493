import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Link, Picture, Rooms } from './parts'
import type { PersonRecord } from './person'

/** An offer of a new-home project for which users can sign up, such as a group buy or a viewing tour. */
export interface OfferRecord {
  id: number
  title: string
  thumb?: string
  house_id?: number
  /** What the user gets from the offer, such as a discount, as text. */
  discount?: string
  /** 0 or empty if users can sign up for free. Otherwise, they have to pay a deposit of `deposit` yuan. */
  type?: Numeric
  deposit?: Numeric
  enroll_count?: number
  /** The app adds this number to `enroll_count`, so that the offer looks more popular. */
  virtual_enrolls?: number
  /** The app shows this time as the start of the offer. */
  created_at?: string
  date_end?: string
}

export interface EnrollRecord {
  name: string
  /** The server masks a part of the number. */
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
  /** The maximum number of people who can take part in the group buy. */
  num_ks?: number
  /** The price for those who take part in the group buy, as text. */
  tgj?: string
  /** Whether users have to accept an agreement when they sign up. */
  protocol_open?: Flag
  /** Whether the checkbox for the agreement is already ticked when the form opens. */
  protocol_agree?: Flag
  protocol_content?: string
}

/** A viewing tour: a trip by coach, on which buyers see several new-home projects. */
export interface CondoTourRecord extends Gathering {
  tujis?: Picture[]
  date_gather?: string
  /** The maximum number of people on the tour. The number of people who have signed up is in `enroll_count`. */
  num_enroll?: number
  /** The new-home projects that the viewing tour visits. */
  houses?: HouseRecord[]
}

/** A voucher for a new-home project. Users get it in the app, and use it at the sales office of the project. */
export interface RedPacketRecord extends OfferRecord {
  house_title?: string
  /** The value of the voucher, in yuan. */
  money?: Numeric
  /** The number of vouchers that the project gives away. */
  num_red?: number
  /** The number of vouchers that users have already taken. */
  num_enroll?: number
  share_title?: string
  share_desc?: string
  share_icon?: string
  user?: PersonRecord
}

/** A home that is sold below its market price. */
export interface SpecialRoomRecord extends OfferRecord, Rooms {
  house_title?: string
  house?: HouseRecord
  tujis?: Picture[]
  /** The number of the building in which the home is. */
  lh?: Numeric
  /** The number of the building's entrance that leads to the home. */
  unit?: Numeric
  /** The floor on which the home is. */
  szlc?: Numeric
  /** The number of floors in the building. */
  zlc?: Numeric
  /** The number of the home on its floor. For example, the home 1501 has the number 1 on floor 15. */
  fh?: Numeric
  /** 0 or empty while the home is still for sale. */
  status?: Numeric
  zxcd_title?: string
  cx_title?: string
  mj?: Numeric
  /** The reduced price of the home, in 万 (10,000 yuan). */
  zj?: Numeric
  /** The market price of the home, in 万 (10,000 yuan). */
  yj?: Numeric
  /** The reduced price of the home, in yuan per ㎡. */
  dj?: Numeric
  /** The start of a flash sale. Users reserve the home before this time, and can buy it afterwards. */
  date_start?: string
  /** The users who have reserved this home. */
  enrolls?: { user_id: Numeric }[]
}
