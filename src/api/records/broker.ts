/** The data of the broker's tools, such as text templates, quotas, and requests from owners and buyers. */
import type { Flag, Id, Numeric } from '../types'
import type { ListingType } from './listing'
import type { Rooms } from './parts'

/** A text template for listings, such as a description that the broker uses again. */
export interface HouseTemplateRecord {
  id: number
  title: string
  template_type: string
  template_type_title?: string
  content?: string
  /** 1 if the site has approved the template. Forms only offer approved templates. */
  checked?: Numeric
  updated_at?: string
}

/** How many text templates of one category the user has created (`used`), and may create in all (`total`). */
export interface TemplateQuotaRecord {
  key: Id
  used: Numeric
  total: Numeric
}

/** A package of promotions that is sold at one price, such as 30 refreshes and 5 top placements. */
export interface ResourcePacketRecord {
  id: number
  title: string
  price: Numeric
  /** The discount as text, such as "8.5折" (15 % off). */
  discount?: string
  bg_img?: string
  remark?: string
  rules?: { id: number; object_type_title?: string; type_title?: string; num: Numeric }[]
}

export type QuotaKind = 'red' | 'recommend' | 'refresh' | 'top' | 'publish'

/** How often the user can still use a paid action for free, such as `sale_refresh` for refreshing a resale listing. */
export type FinancialData = Partial<Record<`${'sale' | 'rent'}_${QuotaKind}` | 'adviser_trend_publish', Numeric>>

/** A community that the broker serves. The broker may be pinned to the top of the community's list of brokers. */
export interface FamiliarCommunityRecord extends OwnTopRecord {
  /** 1 if the community's page shows the broker. With any other value, the broker is hidden there. */
  is_bind?: Flag
}

/**
 * A community that the user serves as a broker, or a project on which the user advises. The user can pay to be pinned
 * to the top of its list of brokers or advisers. The placement ends at `date_top`, unless `is_forever_top` is 1.
 */
export interface OwnTopRecord {
  id: number
  title: string
  is_forever_top?: Flag
  date_top?: string
}

/** A request from a member who wants to buy or rent a home. */
export interface DemandRecord extends Rooms {
  id: number
  object_type: ListingType
  community_title?: { key: Id; title: string }[]
  region_title?: string
  mj?: Numeric
  /** The budget: in 万 (10,000 yuan) for a purchase, in the unit `zj_unit_title` for a rental. */
  zj?: Numeric
  zj_unit_title?: string
  /** The member's further wishes, as text. */
  jtyq?: string
  xingming?: string
  phone?: string
  created_at?: string
}

/** The questions of the home-finding wizard. Visitors may skip them. The answers are in fields such as `zlfs_title`. */
type HelpWish =
  | 'buy_type'
  | 'which_buy'
  | 'house_type'
  | 'cate_type'
  | 'zlfs'
  | 'zj'
  | 'mj'
  | 'purpose'
  | 'cx'
  | 'lcs'
  | 'fl'
  | 'tslp'
  | 'feature'

/** A visitor's request for help in finding a home, with the answers that they gave in the home-finding wizard. */
export interface HelpLeadRecord extends Rooms, Partial<Record<`${HelpWish}_title`, string>> {
  id: number
  house_title?: string
  region_title?: string
  price_title?: string
  name?: string
  phone?: string
  /** 1 if an adviser has followed up the request. The result is in `content`. */
  status?: Numeric
  content?: string
  created_at?: string
}

/** An owner's request that a broker sells or lets their home. */
export interface EntrustRecord extends Rooms {
  id: number
  title: string
  object_type: ListingType
  /** The state of the request: "0" open, "1" accepted by a broker, "2" published as a listing, "3" cancelled. */
  entrust: string
  entrust_title?: string
  /** The user id of the broker who has accepted the request. */
  accept_id?: Numeric
  /** The resale listing that the broker has published for this home. */
  sale?: { id: number }
  /** The rental listing that the broker has published for this home. */
  rent?: { id: number }
  mj?: Numeric
  /** The asking price of a home for sale, in 万 (10,000 yuan). */
  zj?: Numeric
  /** The monthly rent of a home to let, in yuan. */
  czj?: Numeric
  fd_name?: string
  fd_phone?: string
}

/** A broker whom an owner has asked to sell or let a home. */
export interface EntrustBrokerRecord {
  id: number
  be_entrust_id_avatar?: string
  nickname?: string
  entrust_title?: string
  created_at?: string
}

export interface AgentCandidateRecord {
  id: number
  avatar?: string
  nickname?: string
  role_title?: string
  phone?: string
}

/** One picture of a photo set that a broker suggests for a community. */
export interface PhotoEntryRecord {
  uid: string
  /** The URL of the picture. Empty while the picture is being uploaded. */
  image_url: string
  title: string
  description: string
  /** The key of the picture's category. */
  type: Id
  type_title?: string
  sort: Numeric
  /** 1 if the site has added the picture to the community. */
  checked: Numeric
}

/** A broker's application to add a new community to the site, or to add photos or a floor plan to a community. */
export interface CommunityApplyRecord extends Rooms {
  id: number
  object_type: 'communities' | 'photos' | 'house_types'
  /** The id of the record that the site has created from the application. Empty while the application is pending. */
  object_id?: Id
  title?: string
  community_id?: Id
  community_title?: string
  region_title?: string
  address?: string
  created_at?: string
  updated_at?: string
  /** The pictures of the floor plan. Only an application to add a floor plan has this field. */
  tujis?: { thumb: string }[]
  mj?: Numeric
  dj?: Numeric
  cate_type_title?: string
  /** The pictures of the photo set. Only an application to add photos has this field. */
  data?: PhotoEntryRecord[]
}
