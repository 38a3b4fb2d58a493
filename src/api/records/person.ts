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
  /** The account type, such as "member", "agent" (a broker) or "adviser" (who advises buyers of new homes). */
  account_type_key?: string
  role_title?: string
  /** The id of the person's chat account. Without it, nobody can chat with them. */
  yx_accid?: string
  agency_id?: number
  agency_name?: string
  agency?: { company?: string; nickname?: string; address?: string }
}

/** A record that belongs to a user, such as a listing or a comment. */
export interface Owned {
  user_id?: number
  user?: PersonRecord
}

/** What the shop (the public page) of a broker, an adviser or a company says about its owner. */
export interface ShopProfile {
  /** Only for an agency or a sales company: its short name. The full name is in `nickname`. */
  company?: string
  is_vip?: Flag
  /** A notice for the visitors of the shop. */
  dpgg?: string
  /** Only for a broker: the number of years for which they have worked in the property business. */
  cynx?: Numeric
  agent_regions_title?: Label[]
  main_community_title?: Label[]
  service_time_title?: string
}

/** The types of certificates that a user can have: identity card, business licence and professional qualification. */
export type Certificate = 'shenfenzhengrenzheng' | 'yingyezhizhaorenzheng' | 'congyezige'

/** A shop: the public page of a broker, an adviser or a company. Its `id` is the user id of the owner. */
export interface ShopRecord extends ShopProfile, PersonRecord, Contestant, Likeable {
  /** Only for a broker or an adviser: a picture that the app shows instead of `avatar`, if the server sends one. */
  thumb?: string
  address?: string
  role_id?: number
  auths?: Partial<Record<Certificate, { is_renzheng?: Flag }>>
  avg_score?: Numeric
  clicks?: number
  is_bookmark?: Flag

  /** The number of resale listings. In the list of all brokers, it is in `valid_sales_count`. */
  sales?: number
  /** The number of rental listings. In the list of all brokers, it is in `valid_rents_count`. */
  rents?: number
  valid_sales_count?: number
  valid_rents_count?: number
  sales_deal?: number
  agent_regions?: string | string[]

  /** Only for an adviser: the number of clients whom they have served. */
  service_num?: number
  adviser_houses?: HouseRecord[]

  agents_count?: number
  company_news_count?: number
}
