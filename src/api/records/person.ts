import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Contestant, Label, Likeable } from './parts'

/** The data about a person that other records contain, for example about the user who has published a listing. */
export interface PersonRecord {
  id: number
  nickname?: string
  name?: string
  avatar?: string
  phone?: string
  /**
   * The key of the person's account type, such as "member", "agent" (a broker) or "adviser" (who advises buyers of new
   * homes).
   */
  account_type_key?: string
  role_title?: string
  /** The id of the person's chat account. If it is missing, nobody can chat with this person. */
  yx_accid?: string
  agency_id?: number
  agency_name?: string
  agency?: { company?: string; nickname?: string; address?: string }
}

/**
 * The types of certificates that a user can have. The names are Chinese words in Latin letters. They mean identity
 * card, business licence and professional qualification.
 */
export type Certificate = 'shenfenzhengrenzheng' | 'yingyezhizhaorenzheng' | 'congyezige'

/**
 * The shop of a broker, an adviser, an agency or a sales company: a page on which they present themselves. The id of
 * the shop is the user id of its owner.
 */
export interface ShopRecord extends PersonRecord, Contestant, Likeable {
  /** Only for a broker or an adviser: a picture that the app shows instead of `avatar`, if the server sends one. */
  thumb?: string
  /** Only for an agency or a sales company: its short name. The full name is in `nickname`. */
  company?: string
  address?: string
  role_id?: number
  is_vip?: Flag
  auths?: Partial<Record<Certificate, { is_renzheng?: Flag }>>
  avg_score?: Numeric
  clicks?: number
  is_bookmark?: Flag
  /** The notice that the owner of a shop, such as a broker, shows to the visitors of the shop. */
  dpgg?: string
  /** Only for a broker: the number of years for which they have worked in the property business. */
  cynx?: Numeric

  /**
   * The number of resale listings that this broker or agency offers. In the list of all brokers, this number is in
   * `valid_sales_count` instead.
   */
  sales?: number
  /**
   * The number of rental listings that this broker or agency offers. In the list of all brokers, this number is in
   * `valid_rents_count` instead.
   */
  rents?: number
  valid_sales_count?: number
  valid_rents_count?: number
  sales_deal?: number
  agent_regions?: string | string[]
  agent_regions_title?: Label[]
  main_community_title?: Label[]

  /** Only for an adviser, who advises buyers of new homes: the number of clients whom the adviser has served. */
  service_num?: number
  service_time_title?: string
  adviser_houses?: HouseRecord[]

  agents_count?: number
  company_news_count?: number
}
