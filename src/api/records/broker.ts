/**
 * Types for what a broker does in the member area: saved texts for listings, quotas, and requests from owners and
 * buyers.
 */
import type { Flag, Id, Numeric } from '../types'
import type { ListingType } from './listing'
import type { Rooms } from './parts'
import type { PersonRecord } from './person'

/** A text that a user saves as a template for listings, for example a description of a neighbourhood. */
export interface HouseTemplateRecord {
  id: number
  title: string
  template_type: string
  template_type_title?: string
  content?: string
  /** 1 if the site's staff have approved this text template. Forms only offer approved templates. */
  checked?: Numeric
  updated_at?: string
}

/** How many text templates of one category the user has saved (`used`) and may save (`total`). */
export interface TemplateQuotaRecord {
  key: Id
  used: Numeric
  total: Numeric
}

/**
 * A package of promotions that a broker can buy for their listings, such as 5 places at the top of the search results.
 */
export interface ResourcePacketRecord {
  id: number
  title: string
  price: Numeric
  /** The discount on the price, as text. For example, "8.5折" means that the buyer pays 85 % of the price. */
  discount?: string
  bg_img?: string
  remark?: string
  rules?: { id: number; object_type_title?: string; type_title?: string; num: Numeric }[]
}

/** "refresh" makes a listing look new, "red" makes its title red. */
export type QuotaKind = 'red' | 'recommend' | 'refresh' | 'top' | 'publish'

/** How often the user can still publish or promote something for free. */
export type FinancialData = Partial<Record<`${'sale' | 'rent'}_${QuotaKind}` | 'adviser_trend_publish', Numeric>>

/** A residential community in which a broker works. */
export interface FamiliarCommunityRecord extends OwnTopRecord {
  /** 1 if the community's page lists the broker. */
  is_bind?: Flag
}

/**
 * A residential community or a new-home project for which the user works. Its page lists the people who work for it,
 * and the user can pay to be at the top of this list.
 */
export interface OwnTopRecord {
  id: number
  title: string
  is_forever_top?: Flag
  /** The user is at the top of the list until this time. */
  date_top?: string
}

/** A request that a member has published because they want to buy or rent a home. */
export interface DemandRecord extends Rooms {
  id: number
  object_type: ListingType
  community_title?: { key: Id; title: string }[]
  region_title?: string
  mj?: Numeric
  /** The member's budget: in 万 (10,000 yuan) to buy a home, or in the unit `zj_unit_title` to rent one. */
  zj?: Numeric
  zj_unit_title?: string
  /** The member's other wishes for the home, as text. */
  jtyq?: string
  xingming?: string
  phone?: string
  created_at?: string
}

/** The questions to visitors who want help to find a home. For example, `purpose` asks why they want to buy one. */
type HelpQuestion =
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

/** A visitor's request for help to find a home, with their answers to the questions in `HelpQuestion`. */
export interface HelpLeadRecord extends Rooms, Partial<Record<`${HelpQuestion}_title`, string>> {
  id: number
  house_title?: string
  region_title?: string
  price_title?: string
  name?: string
  phone?: string
  /** 1 if an adviser has contacted the visitor. The adviser's note about this is in `content`. */
  status?: Numeric
  content?: string
  created_at?: string
}

/** An owner's request that a broker sells or lets the owner's home. */
export interface EntrustRecord extends Rooms {
  id: number
  title: string
  object_type: ListingType
  /** The state of the request: 0 open, 1 accepted by a broker, 2 published as a listing, 3 cancelled. */
  entrust: Numeric
  entrust_title?: string
  /** The user id of the broker who has accepted the request. */
  accept_id?: Numeric
  /** The resale listing that the broker has published for the owner. */
  sale?: { id: number }
  /** The rental listing that the broker has published for the owner. */
  rent?: { id: number }
  mj?: Numeric
  /** The price that the owner wants for the home, in 万 (10,000 yuan). */
  zj?: Numeric
  /** The monthly rent that the owner wants for the home, in yuan. */
  czj?: Numeric
  fd_name?: string
  fd_phone?: string
}

/** A broker whom an owner has asked to sell or let the owner's home. */
export interface EntrustBrokerRecord {
  id: number
  be_entrust_id_avatar?: string
  nickname?: string
  entrust_title?: string
  created_at?: string
}

export type AgentCandidateRecord = Pick<PersonRecord, 'id' | 'avatar' | 'nickname' | 'role_title' | 'phone'>

/** One of the photos that a broker suggests for the album of a residential community. */
export interface PhotoEntryRecord {
  uid: string
  /** The URL of the photo. Empty while the photo is being uploaded. */
  image_url: string
  title: string
  description: string
  /** The key of the photo's category in the album. */
  type: Id
  type_title?: string
  sort: Numeric
  /** 1 if the site has added the photo to the album of the residential community. */
  checked: Numeric
}

/** A broker's suggestion for the site: a new residential community, or photos or a floor plan of an existing one. */
export interface CommunityApplyRecord extends Rooms {
  id: number
  object_type: 'communities' | 'photos' | 'house_types'
  /** The id of the new community, photo or floor plan. Empty until the site has added it. */
  object_id?: Id
  title?: string
  community_id?: Id
  community_title?: string
  region_title?: string
  address?: string
  created_at?: string
  updated_at?: string
  /** The pictures of the floor plan that the broker suggests. */
  tujis?: { thumb: string }[]
  mj?: Numeric
  dj?: Numeric
  cate_type_title?: string
  /** The photos that the broker suggests. */
  data?: PhotoEntryRecord[]
}
