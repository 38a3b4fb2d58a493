import type { Flag, Numeric } from '../types'
import type { CondoTourRecord, GroupbuyRecord, OfferRecord, RedPacketRecord } from './offer'
import type { Contestant, Label, Link, Located, Picture, Rooms, ShareTexts } from './parts'
import type { PersonRecord, ShopRecord } from './person'

/** A new-home project. */
export interface HouseRecord extends Located, Contestant, ShareTexts, HouseSwitches, HouseOffers, HouseSheet {
  id: number
  title: string
  title_alias?: string
  thumb?: string
  /** Address of the sales office. */
  sldz?: string
  clicks?: number
  comments_count?: number
  /** Rich text. */
  content?: string
  user_id?: number
  user?: PersonRecord
  /** Advisers may apply to join only while this is empty. */
  origin_user_id?: number
  advisers?: ShopRecord[]
  /** The sales line; a 400 number has an extension. */
  phone?: string
  phone_extnum?: string

  /** The price in `dj_unit_title`; 1 means a price for each room, 0 or empty none yet. */
  dj?: Numeric
  dj_type_title?: string
  dj_unit_title?: string
  /** A note on the price. */
  bdsm?: string
  price?: { house_type_title: string; value: Numeric; unit_title: string }[]
  /** Smallest and largest floor plan, in ㎡. */
  min_mj?: Numeric
  max_mj?: Numeric
  /** The main floor plans. */
  zlhx?: HouseTypeRecord[]
  houses_types?: HouseTypeRecord[]
  /** Pictures that present it on a topic page. */
  introduce_image?: Picture[]
  /** Picture of the sand table. */
  dzsp?: string

  cate_status_title?: string
  cate_status_color?: string
  house_lottery_state_title?: string
  house_lottery_state_color?: string
  /** Property types. */
  cate_type?: string[]
  cate_type_title?: Label[]
  /** Features. */
  tslp_title?: Label[]
  /** Decoration standards. */
  zxcd_title?: Label[]
  office_type?: string
  office_type_title?: string
  office_level?: string
  office_level_title?: string
  shop_type?: string
  shop_type_title?: string
  /** Shop trades. */
  shop_hy?: string[]
  shop_hy_title?: Label[]
  /** Opening date, and the note shown while there is none. */
  date_kp?: string
  kpsm?: string
  /** Hand-over date. */
  jfrq?: string
  /** Pre-sale permit number. */
  xkzh?: string

  /** The brand's cover, in force until `flagship_expire`. */
  flagship?: { title?: string; is_display?: Numeric; bg_img?: string; logo?: string }
  flagship_expire?: string
  compute_relation_count?: { count_videos: number; count_panos: number; count_photos: number }

  /** The buyers' group chat: shown with 1. Empty texts fall back to the site's. */
  qun_switch?: Flag
  qun_number?: string
  qun_show_title?: string
  qun_qrcode?: string

  is_bookmark?: Flag
  is_subscribe?: Flag
  /** The user has booked a viewing; the server spells it so. */
  my_appoinment?: boolean

  corner_mark?: string
  /** Pinned until then. */
  date_top?: string
  num_photo?: number
  num_video?: number
  num_pano?: number
  /** News of pre-sale permits. */
  houses_news?: Link[]
  /** The place in a ranking, numbered by the page that shows it. */
  ranking_sort?: number
}

/** Set for each project in the back office; on when 1. */
interface HouseSwitches {
  config_navigation_menu?: Flag
  /** Advisers' posts. */
  config_real_time_kinematic?: Flag
  /** 1: reviews come from the review list; 0: from a push space. */
  config_comment_switch?: Flag
  config_bottom_recommend?: Flag
  config_choose_room?: Flag
  config_marketing_control?: Flag
  config_popup_type?: 'house_ad' | 'house_yuyue' | 'house_dingyue' | 'house_close'
  /** Calls go through a privacy number unless this is 0. */
  config_middle_phone?: Numeric
  /** The phone button lists the advisers. */
  config_house_phone?: Flag
}

/** What a project offers at present, by kind. */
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
  /** The rankings it is on; `sort` is its place. */
  rank_data?: { rank_id: number; sort: number; rank: { title: string } }[]
}

/** The property sheet. */
interface HouseSheet {
  house_developer?: string
  /** Last month's deals: their number, average unit price and area. */
  deal_count?: Numeric
  deal_dj?: Numeric
  deal_mj?: Numeric
  buildnum?: Numeric
  /** Households. */
  xqhs?: Numeric
  /** Land area and floor area, in ㎡. */
  zdmj?: Numeric
  jzmj?: Numeric
  /** Building classes and storey classes. */
  jzlb_title?: Label[]
  lcs_title?: Label[]
  /** Term of ownership. */
  cqnx?: Numeric
  /** Plot ratio and green ratio. */
  rjl?: Numeric
  lhl?: Numeric
  parking_spot?: string
  car_price?: string
  /** The storeys, in words. */
  lczk?: string
  pjt_progress?: string
  /** Property fee, the note on it, and the managing company. */
  wyf?: string
  wyfms?: string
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
  /** Rich texts that follow `content`. */
  sell_point?: string
  kernel?: string
  house_type_advantage?: string
  region_recommend?: string
}

/** Somebody has booked, subscribed or enrolled at a project. */
export interface HouseEnrollRecord {
  client_name: string
  /** What they handed in. */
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
  /** Walk-in closets. */
  yimaojian_title?: string
  /** Floor area in ㎡, and yuan for each. */
  mj?: Numeric
  dj?: Numeric
  /** Down payment in tenths. */
  ratio?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  cate_type_title?: string
  /** Features. */
  hxts?: string[]
  hxts_title?: Label[]
  /** The buildings that hold it. */
  build_id?: Label[]
  content?: string
  /** Evaluations, with a note on each room. */
  comments?: ({ score?: Numeric; advantage?: string; disadvantage?: string } & Partial<Record<RoomNote, string>>)[]
  /** 1 for a main floor plan. */
  zlhx?: Numeric
  clicks?: number
  consults?: number
}
