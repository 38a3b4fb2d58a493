/** The broker's tools: pools, templates, quotas, demands, entrustments and applications. */
import type { Flag, Id, Numeric } from '../types'
import type { ListingType } from './listing'
import type { Rooms } from './parts'

/** A text to reuse in listings. */
export interface HouseTemplateRecord {
  id: number
  title: string
  template_type: string
  template_type_title?: string
  content?: string
  /** 1 once it is approved; only then do the forms offer it. */
  checked?: Numeric
  updated_at?: string
}

/** How many templates of a category the user has, and may have. */
export interface TemplateQuotaRecord {
  key: Id
  used: Numeric
  total: Numeric
}

/** A bundle of promotions. */
export interface ResourcePacketRecord {
  id: number
  title: string
  price: Numeric
  /** A text, such as "8.5折". */
  discount?: string
  bg_img?: string
  remark?: string
  rules?: { id: number; object_type_title?: string; type_title?: string; num: Numeric }[]
}

export type QuotaKind = 'red' | 'recommend' | 'refresh' | 'top' | 'publish'

/** The free uses that are left. */
export type FinancialData = Partial<Record<`${'sale' | 'rent'}_${QuotaKind}` | 'adviser_trend_publish', Numeric>>

/** A community that a broker is attached to, with the broker's own place at its top. */
export interface FamiliarCommunityRecord extends OwnTopRecord {
  /** Anything but 1: the broker is hidden there. */
  is_bind?: Flag
}

/** A community or a project, with the user's own top placement in it. */
export interface OwnTopRecord {
  id: number
  title: string
  is_forever_top?: Flag
  date_top?: string
}

/** A home that a member wants to buy or rent. */
export interface DemandRecord extends Rooms {
  id: number
  object_type: ListingType
  community_title?: { key: Id; title: string }[]
  region_title?: string
  mj?: Numeric
  /** The budget: 万 yuan to buy, the rent to rent. */
  zj?: Numeric
  zj_unit_title?: string
  /** Remarks. */
  jtyq?: string
  xingming?: string
  phone?: string
  created_at?: string
}

/** What the wizard asked a buyer or somebody who rents, as far as they cared to say. */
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

/** A visitor's request for help in finding a home. */
export interface HelpLeadRecord extends Rooms, Partial<Record<`${HelpWish}_title`, string>> {
  id: number
  house_title?: string
  region_title?: string
  price_title?: string
  name?: string
  phone?: string
  /** 1 once it has been followed up, as `content` tells. */
  status?: Numeric
  content?: string
  created_at?: string
}

/** A home that its owner entrusts to brokers. */
export interface EntrustRecord extends Rooms {
  id: number
  title: string
  object_type: ListingType
  /** "0" open, "1" accepted, "2" published, "3" cancelled. */
  entrust: string
  entrust_title?: string
  /** The broker who has accepted it. */
  accept_id?: Numeric
  /** The listing that was made from it. */
  sale?: { id: number }
  rent?: { id: number }
  mj?: Numeric
  /** The asking price in 万 yuan, or the monthly rent. */
  zj?: Numeric
  czj?: Numeric
  fd_name?: string
  fd_phone?: string
}

/** The invitation of one broker to an entrustment. */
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

/** One picture of a photo set. */
export interface PhotoEntryRecord {
  uid: string
  /** Empty while it uploads. */
  image_url: string
  title: string
  description: string
  /** The key of its category. */
  type: Id
  type_title?: string
  sort: Numeric
  /** 1 once the site has added it. */
  checked: Numeric
}

/** A broker asks the site to add a community, or photos or a floor plan to one. */
export interface CommunityApplyRecord extends Rooms {
  id: number
  object_type: 'communities' | 'photos' | 'house_types'
  /** The record that was made from it; none while it is pending. */
  object_id?: Id
  title?: string
  community_id?: Id
  community_title?: string
  region_title?: string
  address?: string
  created_at?: string
  updated_at?: string
  /** Of a floor plan. */
  tujis?: { thumb: string }[]
  mj?: Numeric
  dj?: Numeric
  cate_type_title?: string
  /** Of a photo set. */
  data?: PhotoEntryRecord[]
}
