import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Contestant, Label, Likeable } from './parts'

/** A person as a part of another record, such as the owner of a listing. */
export interface PersonRecord {
  id: number
  nickname?: string
  name?: string
  avatar?: string
  phone?: string
  /** The key of the person's account type, such as "member", "agent" or "adviser". */
  account_type_key?: string
  role_title?: string
  /** The id of the person's chat account. Without it, nobody can chat with them. */
  yx_accid?: string
  agency_id?: number
  agency_name?: string
  agency?: { company?: string; nickname?: string; address?: string }
}

/** The certificates of a user: identity card, business licence and professional qualification. */
export type Certificate = 'shenfenzhengrenzheng' | 'yingyezhizhaorenzheng' | 'congyezige'

/** The public page of a broker, an adviser, an agency or a sales company. The shop's id is the user id of its owner. */
export interface ShopRecord extends PersonRecord, Contestant, Likeable {
  /** A picture that is shown instead of `avatar`. Only shops that the site promotes have it. */
  thumb?: string
  /** The short name of an agency or a sales company. */
  company?: string
  address?: string
  role_id?: number
  is_vip?: Flag
  auths?: Partial<Record<Certificate, { is_renzheng?: Flag }>>
  avg_score?: Numeric
  clicks?: number
  is_bookmark?: Flag
  /** The notice that the owner shows on the shop's page. */
  dpgg?: string
  /** The number of years that the owner has worked in the trade. */
  cynx?: Numeric

  /** The number of resale listings on offer. The list of brokers has it in `valid_sales_count`. */
  sales?: number
  /** The number of rental listings on offer. The list of brokers has it in `valid_rents_count`. */
  rents?: number
  valid_sales_count?: number
  valid_rents_count?: number
  sales_deal?: number
  agent_regions?: string | string[]
  agent_regions_title?: Label[]
  main_community_title?: Label[]

  /** The number of clients that an adviser has served. */
  service_num?: number
  service_time_title?: string
  adviser_houses?: HouseRecord[]

  agents_count?: number
  company_news_count?: number
}
