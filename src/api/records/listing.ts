import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Label, Located, Picture, Rooms, ShareTexts } from './parts'
import type { PersonRecord } from './person'

/** The fields that resale and rental listings have in common. */
export interface ListingRecord extends Located, Rooms, ShareTexts, Land, Industrial, Shop, Office {
  id: number
  title: string
  /** The key of the category, such as "sale_xzl" (office for sale). It decides which other fields are used. */
  cate_type?: string
  cate_type_title?: string
  /** The description of the listing, as HTML. */
  content?: string
  clicks?: number
  is_bookmark?: Flag

  user_id?: number
  user?: PersonRecord
  /** The name of the contact person. It is shown if an ordinary member has published the listing. */
  xingming?: string
  phone?: string
  phone_extnum?: string
  config_middle_phone?: Numeric
  /**
   * 2 if a private person has published the listing, not a broker. Some sites show the phone number of such a listing
   * to VIP members only.
   */
  property_type?: Numeric

  /** Whether the listing is online (上架). */
  is_valid?: Flag
  /** The time at which the home was sold or let. Empty before. */
  date_deal?: string
  created_at?: string
  date_refresh?: string
  /** The listing is pinned to the top of lists while this is not empty. */
  date_top?: string
  /** The listing is marked as recommended until this time. The mark is a paid promotion. */
  date_recommend?: string
  /** The title of the listing is red until this time. The colour is a paid promotion. */
  date_red?: string

  community_id?: number
  community_title?: string
  /** The community of the listing. The rows of a list do not contain it. */
  community?: CommunityRecord

  thumb?: string
  tujis?: Picture[]
  up_video?: string
  /** The embed code of a video on another website. */
  code_video?: string
  /** The URL of a VR tour. */
  code_vr?: string

  /**
   * The price: for a resale listing the total in 万 (10,000 yuan), for a rental the rent in the unit `zj_unit_title`. 0
   * or empty means that the price is negotiable.
   */
  zj?: Numeric
  /** The area in ㎡, or for land in the unit `mj_unit_title`. */
  mj?: Numeric
  mj_unit_title?: string
  /** The floor: a number, or a text such as "1-2". Plants and warehouses have 0 for one storey, 1 for several. */
  szlc?: Numeric
  /** The number of floors of the building. */
  zlc?: Numeric
  /** The orientation. */
  cx_title?: string
  /** The decoration standard. */
  zxcd_title?: string
  /** The age of the building. */
  fl_title?: string
  /** The facilities that the home or business space has. */
  fwpt_title?: Label[]
  feature?: string[]
  feature_title?: Label[]
  /** The special features of a commercial listing, in a list. A single record has `special_label_title` instead. */
  special_label?: Label[]
  /** The special features of a commercial listing, in a single record. A list has `special_label` instead. */
  special_label_title?: Label[]
  /** The keys of the commercial sub-types, such as "danchunxingxiezilou" (plain office building). */
  shop_type?: string[]
  shop_type_title?: Label[]
}

interface Land {
  land_use_title?: string
  land_source_title?: string
  /** 1 if the owner has the ownership certificate for the land. */
  all_warrant?: Numeric
  /** 1 if the owner has the land-use certificate. */
  land_use_certificate?: Numeric
  circulation_year?: Numeric
  /** The fee for a viewing, in yuan. */
  condo_tour_price?: Numeric
  /** A note on the fee for a viewing. */
  condo_tour_discount?: string
}

/** The fields that only plants and warehouses have. */
interface Industrial {
  structure_title?: Label[]
  land_status_title?: string
  /** The electrical capacity in kVA. */
  service_voltage?: Numeric
  /** The length of the longest vehicle that can enter, in metres. */
  car_limit?: Numeric
  /** The load that the floor can bear, in tonnes per ㎡. */
  floor_bearing?: Numeric
  fire_rating_title?: string
  /** 1 if the warehouse is a bonded warehouse. */
  repacked?: Numeric
  floor_material_title?: Label[]
  unload_title?: Label[]
  unload_device_title?: Label[]
  plant_new_old_title?: string
  /** 1 if an environmental assessment can be obtained for the plant. */
  kbfp?: Numeric
  /** The load that the plant's floors can bear, in tonnes. */
  building_bearing?: Numeric
  fire_filing?: Numeric
  first_layer_height?: Numeric
}

interface Shop {
  /** 1 if the shop is in business. Otherwise it is vacant. */
  manage_state?: Numeric
  face_width?: Numeric
  floor_height?: Numeric
  depth?: Numeric
  /** The trades for which the shop is suitable. */
  shop_hy_title?: Label[]
  traffic_crowd_title?: Label[]
}

interface Office {
  office_level_title?: string
  can_register?: Numeric
  can_split?: Numeric
  /** The usable part of the office's floor area, in percent. */
  dfl?: Numeric
  building?: string
}

export interface SaleRecord extends ListingRecord {
  /** The price in yuan per ㎡, or for land per unit of `mj_unit_title`. */
  dj?: Numeric
  /** The smallest possible down payment, in percent of the price. */
  down_payment?: Numeric
  expected_rent?: Numeric
  /** The highlights of the home, as HTML. */
  fyts?: string
  /** The selling points of the home, as HTML. */
  hxmd?: string
  /** The owner's attitude to the sale, as HTML. */
  yzxt?: string
  /** The taxes on the sale, as HTML. */
  sffx?: string
  /** The facilities of the community, as HTML. */
  xqpt?: string
  /** The services that the broker offers, as HTML. */
  fwjs?: string
  /** The structure of the home, such as "平层" (one floor) or "复式" (two floors). */
  fwjg_title?: string
  /** The types of the building, such as "板楼" (slab block). */
  arch_title?: Label[]
  /** The number of lifts and homes on a floor, such as "两梯四户" (two lifts, four homes). */
  ratio?: string
  /** The types of ownership, such as "商品房" (commercial housing). */
  tradeal_title?: Label[]
  mortgage?: string
  /** The URL of a picture of the title deed. */
  replaces?: string
  /** The number of years for which the land may be used. */
  period?: Numeric
  /** The times at which the home can be viewed, as text. */
  kfsj?: string
  verify_code_number?: string
  verify_code_url?: string
}

export interface RentRecord extends ListingRecord {
  zj_unit?: string
  zj_unit_title?: string
  /** "flow_type_chuzu" for a new lease, "flow_type_zhuanrang" for the transfer of a running lease to a new tenant. */
  flow_type?: 'flow_type_chuzu' | 'flow_type_zhuanrang'
  /** The fee for the transfer of a running lease, in 万 (10,000 yuan). */
  transfer_fee?: Numeric
  /** The remaining months of a running lease that is transferred. */
  residue_rent_time?: Numeric
  /** The shortest possible lease, in months. */
  qzq?: Numeric
  /** The smallest area that can be rented, in ㎡. */
  qzmj?: Numeric
  /** The number of months at the start of the lease for which no rent is paid. */
  mzq?: Numeric
  /** Whether the home is let as a whole ("整租") or shared ("合租"). */
  zlfs_title?: string
  /** The terms of payment, such as "押一付三" (one month's deposit, three months' rent in advance). */
  fkfs_title?: string
  /** The highlights of the home, as HTML. */
  fyld?: string
  /** The description of the community, as HTML. */
  xqjs?: string
  /** The facilities in the neighbourhood, as HTML. */
  zbpt?: string
  /** The transport connections, as HTML. */
  jtcx?: string
  /** "lianhebangong" for a shared office. The next three fields only apply to shared offices. */
  office_publish_type?: string
  /** The type of room in a shared office. */
  room_type?: string
  /** The brand of a shared office. */
  lhbgpp?: string
  /** The number of units in the shared office that are still to let. */
  kzl?: Numeric
}

/** Figures on the city's resale market: average price per ㎡, homes on offer, homes sold in the last month. */
export interface SaleStatRecord {
  dj: Numeric
  valid_count: Numeric
  deal_month: Numeric
}

/** The types of listings: "sales" for resale listings, "rents" for rental listings. */
export type ListingType = 'sales' | 'rents'

/** One of the user's own listings, with the data that only they can see. */
export interface ManagedListingRecord extends ListingRecord, Pick<RentRecord, 'flow_type' | 'zj_unit_title'> {
  /** 0 until the site has approved the listing. */
  checked?: Numeric
  /** Whether the listing is only a draft, because the fee for publishing it is unpaid. */
  is_draft?: Flag
  /** The listing is online until this time. */
  date_valid?: string
  /** The name of the landlord. Only brokers see the fields about the landlord. */
  fd_name?: string
  fd_phone?: string
  fd_note?: string
}

/** The fee for publishing one more listing after the user's quota has been used up. */
export interface PublishFeeRecord {
  title: string
  price: Numeric
  top_goods_id?: Numeric
  refresh_goods_id?: Numeric
  is_publish_count_limit?: Flag
}

/** A promotion that can be bought for a listing, such as ten refreshes. */
export type ResourceFeeDayRecord = {
  id: number
  title: string
  /** The number of refreshes, or for all other promotions the number of days. */
  value: Numeric
  /** The number of hours between two automatic refreshes. */
  interval?: Numeric
  price: Numeric
  /** The percentage of `price` that the user pays. */
  discount: Numeric
}
