import type { Flag, Numeric } from '../types'
import type { CommunityRecord } from './community'
import type { Described, Label, Located, Picture, Rooms, ShareTexts } from './parts'
import type { Owned } from './person'

/** The fields of both resale and rental listings. A listing can also be for an office, a shop, a factory or land. */
export interface ListingRecord extends Described, Owned, Located, Rooms, ShareTexts, Land, Industrial, Shop, Office {
  /** The key of the category, such as "sale_xzl" (office for sale). It decides which other fields are present. */
  cate_type?: string
  cate_type_title?: string
  is_bookmark?: Flag

  /** The name of the contact person. The app only shows it if the listing is by an ordinary member, not by a broker. */
  xingming?: string
  phone?: string
  phone_extnum?: string
  config_middle_phone?: Numeric
  /** 2 if the owner has published the listing, not a broker. On some sites, only VIP members can call the owner. */
  property_type?: Numeric

  /** Whether the listing is online, so that everybody can see it. */
  is_valid?: Flag
  /** The time at which the property was sold or let. Empty while it is still on offer. */
  date_deal?: string
  created_at?: string
  date_refresh?: string
  /** The listing is pinned to the top of lists while this field is not empty. */
  date_top?: string
  /** The listing is marked as recommended until this time. The user pays for this. */
  date_recommend?: string
  /** The title of the listing is red until this time. The user pays for this. */
  date_red?: string

  community_id?: number
  community_title?: string
  /** The community in which the property is. Missing in a list of listings. */
  community?: CommunityRecord

  tujis?: Picture[]
  up_video?: string
  /** The HTML code that embeds a video from another website. */
  code_video?: string
  /** The URL of a virtual (VR) tour of the property. */
  code_vr?: string

  /** The price in 万 (10,000 yuan), or the rent in the unit `zj_unit_title`. 0 or empty means that it is negotiable. */
  zj?: Numeric
  /** The area of the property in ㎡. The area of land is in the unit `mj_unit_title` instead. */
  mj?: Numeric
  mj_unit_title?: string
  /**
   * The floor on which the property is, such as 3, or "1-2" for a property on the floors 1 and 2. For a factory or a
   * warehouse, this is no floor number: 0 means that the building has a single floor, and 1 that it has several.
   */
  szlc?: Numeric
  /** The number of floors in the building. */
  zlc?: Numeric
  /** The direction that the property faces, such as "南" (south). */
  cx_title?: string
  /** The decoration of the property, such as "精装修" (high quality). */
  zxcd_title?: string
  /** The age of the building, as text, such as "2-5年" (2 to 5 years). */
  fl_title?: string
  /** The equipment of the property, such as "空调" (air conditioning). */
  fwpt_title?: Label[]
  feature?: string[]
  feature_title?: Label[]
  /** The special features of a commercial property, for lists. The detail page gets them in `special_label_title`. */
  special_label?: Label[]
  /** The special features of a commercial property, for its detail page. Lists get them in `special_label`. */
  special_label_title?: Label[]
  /**
   * The types of a commercial property, such as "danchunxingxiezilou" (a building with offices only). A warehouse can
   * have several.
   */
  shop_type?: string[]
  shop_type_title?: Label[]
}

interface Land {
  land_use_title?: string
  land_source_title?: string
  /** 1 if the owner has the certificate of ownership for the land. */
  all_warrant?: Numeric
  /** 1 if the owner has the certificate for the right to use the land. */
  land_use_certificate?: Numeric
  circulation_year?: Numeric
  /** The fee for a viewing of the land, in yuan. 0 or empty means that the fee is negotiable. */
  condo_tour_price?: Numeric
  /** An explanation of the fee for a viewing. The field's name is misleading, because this is not a discount. */
  condo_tour_discount?: string
}

/** The fields that only listings of factories and warehouses have. */
interface Industrial {
  structure_title?: Label[]
  land_status_title?: string
  /** The electrical power that the factory or warehouse can use, in kVA. The name is misleading: this is no voltage. */
  service_voltage?: Numeric
  /** The maximum length of a vehicle that can enter the warehouse, in metres. */
  car_limit?: Numeric
  /** The load that the floor of the warehouse can bear, in tonnes per ㎡. */
  floor_bearing?: Numeric
  fire_rating_title?: string
  /** 1 if the warehouse is a bonded warehouse, in which companies can store goods before they pay customs duty. */
  repacked?: Numeric
  floor_material_title?: Label[]
  unload_title?: Label[]
  unload_device_title?: Label[]
  plant_new_old_title?: string
  /** 1 if the factory can get the environmental approval that some industries need. */
  kbfp?: Numeric
  /** The load that a floor of the factory can bear, in tonnes. For a warehouse, see `floor_bearing`. */
  building_bearing?: Numeric
  fire_filing?: Numeric
  first_layer_height?: Numeric
}

interface Shop {
  /** 1 if there is a business in the shop now, 0 if the shop is vacant. */
  manage_state?: Numeric
  face_width?: Numeric
  floor_height?: Numeric
  depth?: Numeric
  /** The types of business for which the shop is suitable, such as restaurants. */
  shop_hy_title?: Label[]
  traffic_crowd_title?: Label[]
}

interface Office {
  office_level_title?: string
  can_register?: Numeric
  can_split?: Numeric
  /** The share of the office's floor area that can be used, in percent. The rest is, for example, for corridors. */
  dfl?: Numeric
  building?: string
}

export interface SaleRecord extends ListingRecord {
  /**
   * The price of the property in yuan per ㎡. The price of land is in yuan per `mj_unit_title`, such as 亩 (about 667 ㎡).
   */
  dj?: Numeric
  /** The minimum down payment, in percent of the property's price. */
  down_payment?: Numeric
  expected_rent?: Numeric
  /** The highlights (房源亮点) of a property for sale, as HTML. For a property to let, the field is `fyld`. */
  fyts?: string
  /** The main selling points (核心卖点) of the property, as HTML. The page shows them below the highlights in `fyts`. */
  hxmd?: string
  /** The owner's attitude to the sale, for example how soon they want to sell, as HTML. */
  yzxt?: string
  /** An explanation of the taxes on the sale, as HTML. */
  sffx?: string
  /** The facilities of the community in which the property is, as HTML. */
  xqpt?: string
  /** The services that the broker offers to buyers, as HTML. */
  fwjs?: string
  /** How the home is divided into floors, such as "平层" (a single floor) or "复式" (two floors). */
  fwjg_title?: string
  /** The type of the building, such as "板楼" (slab block). */
  arch_title?: Label[]
  /** The number of lifts and homes on each floor of the building, such as "两梯四户" (two lifts, four homes). */
  ratio?: string
  /** The legal type of the home, such as "商品房" (a home that can be sold freely). */
  tradeal_title?: Label[]
  mortgage?: string
  /** The URL of a picture of the title deed. The name `replaces` is misleading. */
  replaces?: string
  /** The number of years for which the buyer may use the land under the property. */
  period?: Numeric
  /** The times at which buyers can view the home, as text. */
  kfsj?: string
  verify_code_number?: string
  verify_code_url?: string
}

export interface RentRecord extends ListingRecord {
  zj_unit?: string
  zj_unit_title?: string
  /** "flow_type_chuzu" for a new lease, "flow_type_zhuanrang" if the tenant wants to hand over their lease. */
  flow_type?: 'flow_type_chuzu' | 'flow_type_zhuanrang'
  /** The fee for taking over the lease of the current tenant, in 万 (10,000 yuan). */
  transfer_fee?: Numeric
  /** The number of months that are left in the lease that a new tenant takes over. */
  residue_rent_time?: Numeric
  /** The minimum length of the lease, in months. */
  qzq?: Numeric
  /** The smallest area that a tenant can rent, in ㎡, if the property can be divided. */
  qzmj?: Numeric
  /** The number of months at the start of the lease in which the tenant pays no rent. */
  mzq?: Numeric
  /** "整租" if the tenant rents the whole home, "合租" if the tenant shares it with others. */
  zlfs_title?: string
  /** When the tenant pays, such as "押一付三" (one month's rent as a deposit, and always three months' rent in advance). */
  fkfs_title?: string
  /** The highlights (房源亮点) of a property to let, as HTML. For a property for sale, the field is `fyts`. */
  fyld?: string
  /** A description of the community in which the property is, as HTML. */
  xqjs?: string
  /** The facilities in the neighbourhood, such as shops, as HTML. */
  zbpt?: string
  /** The public transport and roads near the property, as HTML. */
  jtcx?: string
  /** "lianhebangong" if the listing offers a co-working space, and not an ordinary office. */
  office_publish_type?: string
  /** What tenants can rent in the co-working space, such as "固定工位" (a fixed desk). */
  room_type?: string
  /** The brand of the co-working space. */
  lhbgpp?: string
  /** The number of units in the co-working space that are still free. */
  kzl?: Numeric
}

/** Figures on the city's resale homes. */
export interface SaleStatRecord {
  /** The average price in yuan per ㎡. */
  dj: Numeric
  /** The number of homes for sale. */
  valid_count: Numeric
  /** The number of homes sold last month. */
  deal_month: Numeric
}

/** The types of listings: "sales" for resale listings, "rents" for rental listings. */
export type ListingType = 'sales' | 'rents'

/** One of the user's own listings, with data that other users cannot see. */
export interface ManagedListingRecord extends ListingRecord, Pick<RentRecord, 'flow_type' | 'zj_unit_title'> {
  /** 0 until the site's staff have approved the listing. */
  checked?: Numeric
  /** Whether the listing is only a draft, because the user has not paid the fee for publishing it. */
  is_draft?: Flag
  /** The time at which the listing goes offline. */
  date_valid?: string
  /** The name of the property's owner. Only brokers see this field and the two below. */
  fd_name?: string
  fd_phone?: string
  fd_note?: string
}

/** The fee for publishing one more listing after the free ones. */
export interface PublishFeeRecord {
  title: string
  price: Numeric
  top_goods_id?: Numeric
  refresh_goods_id?: Numeric
  is_publish_count_limit?: Flag
}

/**
 * A promotion that the user can buy for a listing, such as a top placement for 7 days, or 10 refreshes. A refresh makes
 * a listing look new.
 */
export type ResourceFeeDayRecord = {
  id: number
  title: string
  /** The number of refreshes if the user buys refreshes. For other promotions, the number of days that they last. */
  value: Numeric
  /** The number of hours between two refreshes, which the server carries out automatically. */
  interval?: Numeric
  price: Numeric
  /** The percentage of `price` that the user has to pay. For example, 80 means 20 % off. */
  discount: Numeric
}
