import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Contestant, Label, Likeable } from './parts'

/** Somebody as another record carries them: an owner, an author, a contact. */
export interface PersonRecord {
  id: number
  nickname?: string
  name?: string
  avatar?: string
  phone?: string
  /** "member", "agent", "adviser", "agency", "company" … */
  account_type_key?: string
  role_title?: string
  /** The chat account; without one there is no chat. */
  yx_accid?: string
  agency_id?: number
  agency_name?: string
  agency?: { company?: string; nickname?: string; address?: string }
}

/** Identity card, business licence, practising qualification. */
export type Certificate = 'shenfenzhengrenzheng' | 'yingyezhizhaorenzheng' | 'congyezige'

/** The public page of a broker, an adviser, an agency or a sales company. Its id is its owner's. */
export interface ShopRecord extends PersonRecord, Contestant, Likeable {
  /** Stands before `avatar` on the items of a push space. */
  thumb?: string
  /** A firm's short name. */
  company?: string
  address?: string
  role_id?: number
  is_vip?: Flag
  auths?: Partial<Record<Certificate, { is_renzheng?: Flag }>>
  avg_score?: Numeric
  clicks?: number
  is_bookmark?: Flag
  /** The shop's notice. */
  dpgg?: string
  /** Years in the trade. */
  cynx?: Numeric

  /** Listings on offer: `sales` and `rents` on a shop page, the `valid_` pair in the list of brokers. */
  sales?: number
  rents?: number
  valid_sales_count?: number
  valid_rents_count?: number
  sales_deal?: number
  agent_regions?: string | string[]
  agent_regions_title?: Label[]
  main_community_title?: Label[]

  /** People an adviser has served. */
  service_num?: number
  service_time_title?: string
  adviser_houses?: HouseRecord[]

  agents_count?: number
  company_news_count?: number
}
