import type { Flag, Numeric } from '../types'
import type { CondoTourRecord, GroupbuyRecord, OfferRecord, RedPacketRecord } from './offer'
import type { Contestant, Label, Link, Located, Picture, Rooms, ShareTexts } from './parts'
import type { PersonRecord, ShopRecord } from './person'

/** A project with new homes. */
export interface HouseRecord extends Located, Contestant, ShareTexts, HouseSwitches, HouseOffers, HouseSheet {
  id: number
  title: string
  title_alias?: string
  thumb?: string
  /** The address of the sales office. */
  sldz?: string
  clicks?: number
  comments_count?: number
  /** The description of the project, as HTML. */
  content?: string
  user_id?: number
  user?: PersonRecord
  /**
   * The project's page offers advisers a button to apply as an adviser of the project, but only while this id is empty.
   */
  origin_user_id?: number
  advisers?: ShopRecord[]
  /** The phone number of the sales office. */
  phone?: string
  /** The extension of the sales office's phone number, if the number starts with 400. */
  phone_extnum?: string

  /** The price in the unit `dj_unit_title`. 1 means that each home has its own price, 0 that there is no price yet. */
  dj?: Numeric
  dj_type_title?: string
  dj_unit_title?: string
  /** The project's note on its price. */
  bdsm?: string
  price?: { house_type_title: string; value: Numeric; unit_title: string }[]
  /** The area of the smallest floor plan in ㎡. */
  min_mj?: Numeric
  /** The area of the largest floor plan in ㎡. */
  max_mj?: Numeric
  /** The main floor plans of the project. */
  zlhx?: HouseTypeRecord[]
  houses_types?: HouseTypeRecord[]
  /** The pictures that present the project on a landing page (a "topic"). */
  introduce_image?: Picture[]
  /** The URL of the picture of the site plan. */
  dzsp?: string

  cate_status_title?: string
  cate_status_color?: string
  house_lottery_state_title?: string
  house_lottery_state_color?: string
  /** The keys of the project's property types, such as "xiezilou" (offices). */
  cate_type?: string[]
  cate_type_title?: Label[]
  /** The features of the project. */
  tslp_title?: Label[]
  /** The decoration standards of the homes. */
  zxcd_title?: Label[]
  office_type?: string
  office_type_title?: string
  office_level?: string
  office_level_title?: string
  shop_type?: string
  shop_type_title?: string
  /** The keys of the trades for which the project's shops are intended. */
  shop_hy?: string[]
  shop_hy_title?: Label[]
  /** The date on which sales start. */
  date_kp?: string
  /** A note on the start of sales. It is shown while there is no date. */
  kpsm?: string
  /** The date on which the buyers receive their homes. */
  jfrq?: string
  /** The pre-sale certificate's number. */
  xkzh?: string

  /** The brand cover, which fills the screen when the project's page opens. It is shown until `flagship_expire`. */
  flagship?: { title?: string; is_display?: Numeric; bg_img?: string; logo?: string }
  flagship_expire?: string
  compute_relation_count?: { count_videos: number; count_panos: number; count_photos: number }

  /** 1 if the project's page offers a group chat for buyers. */
  qun_switch?: Flag
  /**
   * The WeChat account that buyers add as a friend to join the group chat. If it is empty, the site's own account is
   * used.
   */
  qun_number?: string
  qun_show_title?: string
  qun_qrcode?: string

  is_bookmark?: Flag
  is_subscribe?: Flag
  /** Whether the user has booked a viewing of the project. The misspelled name comes from the server. */
  my_appoinment?: boolean

  corner_mark?: string
  /** The project is pinned to the top of lists until this time. */
  date_top?: string
  num_photo?: number
  num_video?: number
  num_pano?: number
  /** The news about the project's pre-sale certificates. */
  houses_news?: Link[]
  /** The position of the project in a ranking, counted from 1. The ranking page sets it, not the server. */
  ranking_sort?: number
}

/** The settings of a project's page, which the back office changes. 1 means on. */
interface HouseSwitches {
  config_navigation_menu?: Flag
  /** Whether the project's page links to the posts of its advisers. */
  config_real_time_kinematic?: Flag
  /** The reviews on the project's page: 1 for all reviews by users, 0 for a selection by the site's editors. */
  config_comment_switch?: Flag
  config_bottom_recommend?: Flag
  config_choose_room?: Flag
  config_marketing_control?: Flag
  config_popup_type?: 'house_ad' | 'house_yuyue' | 'house_dingyue' | 'house_close'
  /** 0 if the app dials the project's phone number directly. Otherwise it calls through a privacy number. */
  config_middle_phone?: Numeric
  /** Whether the phone button lists the project's advisers, instead of calling the sales office. */
  config_house_phone?: Flag
}

/** The current offers of a project, by type. */
export interface HouseOfferLists {
  houses_activities?: OfferRecord[]
  houses_groupbuys?: GroupbuyRecord[]
  condo_tours?: CondoTourRecord[]
  red_packets?: RedPacketRecord[]
}

interface HouseOffers extends HouseOfferLists {
  appointments?: { id: number }[]
  lottery_activities?: (Link & Picture)[]
  choose_rooms?: OfferRecord[]
  /** The rankings that contain the project. `sort` is the position of the project. */
  rank_data?: { rank_id: number; sort: number; rank: { title: string } }[]
}

/** The facts on a project's information page. */
interface HouseSheet {
  house_developer?: string
  /** The number of homes that the project sold last month. */
  deal_count?: Numeric
  /** The average price of the homes sold last month, in yuan per ㎡. */
  deal_dj?: Numeric
  /** The area of the homes sold last month, in ㎡. */
  deal_mj?: Numeric
  buildnum?: Numeric
  /** The planned number of households. */
  xqhs?: Numeric
  /** The land area in ㎡. */
  zdmj?: Numeric
  /** The floor area of all buildings in ㎡. */
  jzmj?: Numeric
  /** The types of the buildings, such as "板楼" (slab block). */
  jzlb_title?: Label[]
  /** The height classes of the buildings, such as low-rise or high-rise. */
  lcs_title?: Label[]
  /** The term of ownership with its unit, such as "70年" (70 years). */
  cqnx?: Numeric
  /** The plot ratio: the floor area of all buildings divided by the land area. */
  rjl?: Numeric
  /** The green ratio: the share of the land that is planted. */
  lhl?: Numeric
  parking_spot?: string
  car_price?: string
  /** The storeys of the buildings, as text. */
  lczk?: string
  pjt_progress?: string
  /** The property management fee. */
  wyf?: string
  /** A note on the property management fee. */
  wyfms?: string
  /** The name of the property management company. */
  wygs?: string
  totalfloor?: Numeric
  facades?: string
  floorheight?: Numeric
  officearea?: Numeric
  businessarea?: Numeric
  layerheight?: Numeric
  liftnum?: Numeric
  liftdivision?: string
  airopentime?: string
  toilets?: string
  buildingfacilities?: string[]
  buildingfacilities_title?: Label[]
  /** The selling points of the project, as HTML. This text and the next three are shown after `content`. */
  sell_point?: string
  kernel?: string
  house_type_advantage?: string
  region_recommend?: string
}

/** A visitor who has recently booked a viewing of a project, or subscribed to its news. */
export interface HouseEnrollRecord {
  client_name: string
  /** What the visitor has done, such as "预约看房" (booked a viewing). */
  action: string
  action_at: string
}

type RoomNote = 'keting' | 'zhuwo' | 'ciwo' | 'canting' | 'chufang' | 'yangtai' | 'zhuwei' | 'gongwei'

/** A floor plan of a project. */
export interface HouseTypeRecord extends Rooms {
  id: number
  title: string
  house_id?: number
  house?: HouseRecord
  thumb?: string
  tujis?: Picture[]
  house_pano?: { id: number; url?: string; name?: string }
  /** The number of walk-in closets, as text. */
  yimaojian_title?: string
  /** The floor area in ㎡. */
  mj?: Numeric
  /** The price in yuan per ㎡. */
  dj?: Numeric
  /** The down payment in tenths of the price: 3 means 30 %. */
  ratio?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  cate_type_title?: string
  /** The keys of the floor plan's features. */
  hxts?: string[]
  hxts_title?: Label[]
  /** The buildings that contain homes with this floor plan. */
  build_id?: Label[]
  content?: string
  /** Evaluations of the floor plan, with notes on individual rooms such as the kitchen. */
  comments?: ({ score?: Numeric; advantage?: string; disadvantage?: string } & Partial<Record<RoomNote, string>>)[]
  /** 1 if this is one of the project's main floor plans. */
  zlhx?: Numeric
  clicks?: number
  consults?: number
}
