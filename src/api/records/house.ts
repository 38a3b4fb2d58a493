import type { Flag, Numeric } from '../types'
import type { CondoTourRecord, GroupbuyRecord, OfferRecord, RedPacketRecord } from './offer'
import type { Contestant, Described, Estate, Label, Link, Located, Picture, Rooms, ShareTexts } from './parts'
import type { Owned, ShopRecord } from './person'

/** A new-home project: a group of new buildings whose homes a developer sells. */
export interface HouseRecord
  extends Described, Owned, Located, Contestant, ShareTexts, HouseSwitches, HouseOffers, HouseSheet {
  title_alias?: string
  /** The address of the project's sales office. */
  sldz?: string
  comments_count?: number
  /** If this id is missing, advisers can apply to work for the project. The app uses the id for nothing else. */
  origin_user_id?: number
  advisers?: ShopRecord[]
  /** The phone number of the project's sales office. */
  phone?: string
  /** The extension that the app dials after `phone`. It only applies to phone numbers that start with 400. */
  phone_extnum?: string

  /**
   * The price of the homes, in the unit `dj_unit_title`. 0 means that there is no price yet, 1 that each home has its
   * own price.
   */
  dj?: Numeric
  dj_type_title?: string
  dj_unit_title?: string
  /** A note about the price, for example that it is only an average. */
  bdsm?: string
  price?: { house_type_title: string; value: Numeric; unit_title: string }[]
  /** The floor area of the smallest homes in the project, in ㎡. */
  min_mj?: Numeric
  /** The floor area of the largest homes in the project, in ㎡. */
  max_mj?: Numeric
  /** The main floor plans of the project's homes. */
  zlhx?: HouseTypeRecord[]
  houses_types?: HouseTypeRecord[]
  /** The pictures with which a landing page presents the project. */
  introduce_image?: Picture[]
  /** The URL of the site plan, a picture that shows where the project's buildings are. */
  dzsp?: string

  cate_status_title?: string
  cate_status_color?: string
  house_lottery_state_title?: string
  house_lottery_state_color?: string
  /** The keys of the property types in the project, such as "xiezilou" (offices). */
  cate_type?: string[]
  cate_type_title?: Label[]
  /** The special features of the project, such as "地铁沿线" (near the metro). */
  tslp_title?: Label[]
  /** The decoration of the project's homes when the buyers get them, such as "毛坯" (bare concrete). */
  zxcd_title?: Label[]
  office_type?: string
  office_type_title?: string
  office_level?: string
  office_level_title?: string
  shop_type?: string
  shop_type_title?: string
  /** The keys of the types of business for which the project's shops are suitable, such as restaurants. */
  shop_hy?: string[]
  shop_hy_title?: Label[]
  /** The date on which the sale of the project's homes starts. */
  date_kp?: string
  /** A text about the start of sales. The app shows it if there is no date in `date_kp`. */
  kpsm?: string
  /** The date on which the developer hands over the finished homes to their buyers. */
  jfrq?: string
  /** The number of the project's pre-sale certificate, which allows the developer to sell unfinished homes. */
  xkzh?: string

  /** A cover that fills the screen when a visitor opens the project's page. It is shown until `flagship_expire`. */
  flagship?: { title?: string; is_display?: Numeric; bg_img?: string; logo?: string }
  flagship_expire?: string
  compute_relation_count?: { count_videos: number; count_panos: number; count_photos: number }

  /** 1 if the project's page invites buyers to a group chat. */
  qun_switch?: Flag
  /** The WeChat account that buyers add to join the group chat. By default, it is the account of the site. */
  qun_number?: string
  qun_show_title?: string
  qun_qrcode?: string

  is_bookmark?: Flag
  is_subscribe?: Flag
  /**
   * Whether the logged-in user has booked a viewing. Some servers send the booking, its date or a list of bookings. The
   * misspelled name comes from the server.
   */
  my_appoinment?: Flag | object

  corner_mark?: string
  /** The project is pinned to the top of lists until this time. */
  date_top?: string
  num_photo?: number
  num_video?: number
  num_pano?: number
  /** Despite its name, this field only contains news about the project's pre-sale certificates. */
  houses_news?: Link[]
  /** The position of the project in a ranking, counted from 1. The page with the ranking sets it, not the server. */
  ranking_sort?: number
}

/** A record that is about a new-home project. */
export interface OfProject {
  house_id?: number
  house?: HouseRecord
}

/** Settings for the page of a project. For most of them, 1 means on and 0 means off. */
interface HouseSwitches {
  config_navigation_menu?: Flag
  /** Whether the page has a link to the posts of the project's advisers. The field's name is misleading. */
  config_real_time_kinematic?: Flag
  /** 1 if the page shows the reviews of all users, 0 if it only shows those that the site's editors have selected. */
  config_comment_switch?: Flag
  config_bottom_recommend?: Flag
  config_choose_room?: Flag
  config_marketing_control?: Flag
  config_popup_type?: 'house_ad' | 'house_yuyue' | 'house_dingyue' | 'house_close'
  /**
   * 0 if the app dials the project's own phone number. Otherwise, it dials a privacy number, which forwards the call
   * and hides the real numbers.
   */
  config_middle_phone?: Numeric
  /** Whether the phone button shows a list of advisers to call. Otherwise, it calls the sales office. */
  config_house_phone?: Flag
}

/** The current offers of a new-home project, with a list for each type of offer. */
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
  /** The rankings that contain the project. `sort` is the position of the project in the ranking. */
  rank_data?: { rank_id: number; sort: number; rank: { title: string } }[]
}

/** Details of a new-home project, such as its developer, buildings and fees. The app shows them on a separate page. */
interface HouseSheet extends Estate {
  house_developer?: string
  /** The number of homes that the project sold last month. */
  deal_count?: Numeric
  /** The average price of the homes that the project sold last month, in yuan per ㎡. */
  deal_dj?: Numeric
  /** The total floor area of the homes that the project sold last month, in ㎡. */
  deal_mj?: Numeric
  /** The types of the project's buildings, such as "板楼" (slab block). */
  jzlb_title?: Label[]
  /** The heights of the project's buildings, such as low-rise or high-rise. */
  lcs_title?: Label[]
  /** How long the buyers own their homes, as text, such as "70年" (70 years). */
  cqnx?: string
  car_price?: string
  /** The number of floors in the buildings, as text, such as "18层" (18 floors). */
  lczk?: string
  pjt_progress?: string
  /** A note that explains the management fee. */
  wyfms?: string
  totalfloor?: Numeric
  facades?: string
  floorheight?: Numeric
  officearea?: Numeric
  businessarea?: Numeric
  liftdivision?: string
  airopentime?: string
  toilets?: string
  buildingfacilities?: string[]
  buildingfacilities_title?: Label[]
  /** The selling points of the project, as HTML. The app shows them together with the three descriptions below. */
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

/** A floor plan of a new-home project. Several homes can have the same floor plan. */
export interface HouseTypeRecord extends Described, OfProject, Rooms {
  tujis?: Picture[]
  house_pano?: { id: number; url?: string; name?: string }
  /** The number of walk-in closets, as text, such as "1衣帽间". */
  yimaojian_title?: string
  /** The floor area, in ㎡. */
  mj?: Numeric
  /** The price, in yuan per ㎡. */
  dj?: Numeric
  /** The down payment, in tenths of the price. For example, 3 means 30 %. */
  ratio?: Numeric
  cate_status_title?: string
  cate_status_color?: string
  cate_type_title?: string
  /** The keys of the floor plan's special features. Their names are in `hxts_title`. */
  hxts?: string[]
  hxts_title?: Label[]
  /** The buildings that contain homes with this floor plan. */
  build_id?: Label[]
  /** Reviews of the floor plan. They can contain notes on single rooms, such as `chufang` for the kitchen. */
  comments?: ({ score?: Numeric; advantage?: string; disadvantage?: string } & Partial<Record<RoomNote, string>>)[]
  /** 1 if this is one of the project's main floor plans. */
  zlhx?: Numeric
  consults?: number
}
