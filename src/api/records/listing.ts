import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Label, Located, Picture, Rooms, ShareTexts } from './parts'
import type { PersonRecord } from './person'

/** What resale and rental listings have in common. */
export interface ListingRecord extends Located, Rooms, ShareTexts, Land, Industrial, Shop, Office {
  id: number
  title: string
  /** Decides which of the other fields are in use. */
  cate_type?: string
  cate_type_title?: string
  /** Rich text. */
  content?: string
  clicks?: number
  is_bookmark?: Flag

  user_id?: number
  user?: PersonRecord
  /** The contact's name, shown where the publisher is an ordinary member. */
  xingming?: string
  phone?: string
  phone_extnum?: string
  config_middle_phone?: Numeric
  /** 2 marks a personal listing, whose number may be for VIP members only. */
  property_type?: Numeric

  /** On the shelf. */
  is_valid?: Flag
  /** Set once it is sold or let. */
  date_deal?: string
  created_at?: string
  date_refresh?: string
  /** Set while it is pinned. */
  date_top?: string
  /** When the paid recommendation and the red title end. */
  date_recommend?: string
  date_red?: string

  community_id?: number
  community_title?: string
  /** Not on the rows of a list. */
  community?: CommunityRecord

  thumb?: string
  tujis?: Picture[]
  up_video?: string
  /** Embed code of a video hosted elsewhere. */
  code_video?: string
  /** Address of a VR tour. */
  code_vr?: string

  /** Resale: the total in 万 yuan. Rental: the rent in `zj_unit_title`. 0 or empty: negotiable. */
  zj?: Numeric
  /** Area in ㎡; for land, in `mj_unit_title`. */
  mj?: Numeric
  mj_unit_title?: string
  /**
   * Its floor, and the floors of the building: numbers, or texts such as "1-2". For plants and warehouses `szlc` is 0
   * for one storey, 1 for several.
   */
  szlc?: Numeric
  zlc?: Numeric
  /** Orientation, decoration, age. */
  cx_title?: string
  zxcd_title?: string
  fl_title?: string
  /** Facilities. */
  fwpt_title?: Label[]
  feature?: string[]
  feature_title?: Label[]
  /** The same labels: `special_label` on the rows of a list, its twin on the whole record. */
  special_label?: Label[]
  special_label_title?: Label[]
  /** The sub-type of any commercial kind. */
  shop_type?: string[]
  shop_type_title?: Label[]
}

interface Land {
  land_use_title?: string
  land_source_title?: string
  /** 1: the ownership certificate is held. */
  all_warrant?: Numeric
  land_use_certificate?: Numeric
  circulation_year?: Numeric
  /** The viewing fee in yuan, and the note on it. */
  condo_tour_price?: Numeric
  condo_tour_discount?: string
}

/** Plants and warehouses. */
interface Industrial {
  structure_title?: Label[]
  land_status_title?: string
  /** KVA. */
  service_voltage?: Numeric
  /** The longest vehicle, in m. */
  car_limit?: Numeric
  /** t/m². */
  floor_bearing?: Numeric
  fire_rating_title?: string
  /** 1: a bonded warehouse. */
  repacked?: Numeric
  floor_material_title?: Label[]
  unload_title?: Label[]
  unload_device_title?: Label[]
  plant_new_old_title?: string
  /** 1: an environmental assessment can be had. */
  kbfp?: Numeric
  /** Tonnes. */
  building_bearing?: Numeric
  fire_filing?: Numeric
  first_layer_height?: Numeric
}

interface Shop {
  /** 1: in business, else vacant. */
  manage_state?: Numeric
  face_width?: Numeric
  floor_height?: Numeric
  depth?: Numeric
  /** Trades. */
  shop_hy_title?: Label[]
  traffic_crowd_title?: Label[]
}

interface Office {
  office_level_title?: string
  can_register?: Numeric
  can_split?: Numeric
  /** Usable area in percent. */
  dfl?: Numeric
  building?: string
}

export interface SaleRecord extends ListingRecord {
  /** Yuan for one unit of its area. */
  dj?: Numeric
  /** The smallest down payment, in percent. */
  down_payment?: Numeric
  expected_rent?: Numeric
  /** Rich texts: highlights, selling points, the owner's attitude, taxes, the community's facilities, service. */
  fyts?: string
  hxmd?: string
  yzxt?: string
  sffx?: string
  xqpt?: string
  fwjs?: string
  /** How the home is laid out: "平层", "复式" … */
  fwjg_title?: string
  /** Building types. */
  arch_title?: Label[]
  /** Lifts to households, in words. */
  ratio?: string
  /** Kinds of ownership. */
  tradeal_title?: Label[]
  mortgage?: string
  /** Picture of the title deed. */
  replaces?: string
  /** Years of the land right. */
  period?: Numeric
  /** Viewing times. */
  kfsj?: string
  verify_code_number?: string
  verify_code_url?: string
}

export interface RentRecord extends ListingRecord {
  zj_unit?: string
  zj_unit_title?: string
  /** A letting, or the transfer of a running lease. */
  flow_type?: 'flow_type_chuzu' | 'flow_type_zhuanrang'
  /** 万 yuan. */
  transfer_fee?: Numeric
  /** Months left of the lease. */
  residue_rent_time?: Numeric
  /** The shortest lease in months, and the smallest area let. */
  qzq?: Numeric
  qzmj?: Numeric
  /** The first months, which cost nothing. */
  mzq?: Numeric
  /** Letting mode and payment terms. */
  zlfs_title?: string
  fkfs_title?: string
  /** Rich texts: highlights, the community, its surroundings, transport. */
  fyld?: string
  xqjs?: string
  zbpt?: string
  jtcx?: string
  /** "lianhebangong" marks a shared office, with its kind of room, its brand and the units free. */
  office_publish_type?: string
  room_type?: string
  lhbgpp?: string
  kzl?: Numeric
}

/** The resale market in three figures. */
export interface SaleStatRecord {
  dj: Numeric
  valid_count: Numeric
  deal_month: Numeric
}

/** The two markets, by the object type of their listings. */
export type ListingType = 'sales' | 'rents'

/** One of the user's own listings. */
export interface ManagedListingRecord extends ListingRecord, Pick<RentRecord, 'flow_type' | 'zj_unit_title'> {
  /** 0 until it is approved. */
  checked?: Numeric
  /** 1 while its publishing fee is unpaid. */
  is_draft?: Flag
  /** It is on the shelf until then. */
  date_valid?: string
  /** The landlord, whom only brokers see. */
  fd_name?: string
  fd_phone?: string
  fd_note?: string
}

/** What publishing a listing beyond the quota costs. */
export interface PublishFeeRecord {
  title: string
  price: Numeric
  top_goods_id?: Numeric
  refresh_goods_id?: Numeric
  is_publish_count_limit?: Flag
}

/** A promotion that can be bought for a listing. */
export type ResourceFeeDayRecord = {
  id: number
  title: string
  /** Refreshes or days. */
  value: Numeric
  /** The hours between two refreshes. */
  interval?: Numeric
  price: Numeric
  /** The percentage of the price that is paid. */
  discount: Numeric
}
