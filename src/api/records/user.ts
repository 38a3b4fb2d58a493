import type { Flag, Id, Numeric } from '../types'
import type { Label } from './parts'

export type AccountTypeKey = 'member' | 'agent' | 'agency' | 'adviser' | 'company' | 'admin' | 'resident'

/** A user's own record. */
export interface Userinfo {
  id: Id
  /** Empty until the user has bound one. */
  phone: string
  account_type_key: AccountTypeKey
  account_type_title?: string
  /** The paid level. */
  role_key?: string
  role_title?: string
  role_expire?: string
  nickname?: string
  name?: string
  avatar?: string
  email?: string
  /** The IM account and its token. */
  yx_accid?: string
  yx_token?: string
  /** The certifications by kind; `chongzhirenzheng` is the one by recharge. */
  auths?: Partial<Record<string, { is_renzheng?: Numeric | boolean }>>
  is_vip?: Flag
  point?: Numeric
  agency_id?: Id
  agency_name?: string
  /** The user pays for their role. */
  is_pay?: Flag
  /** Until when their shop stands at the top of its list. */
  date_top?: string
  /** An agency's short name. */
  company?: string
  /** The shop's notice. */
  dpgg?: string
  /** Years in the trade. */
  cynx?: Numeric
  agent_regions_title?: Label[]
  main_community_title?: Label[]
  service_time_title?: string
  wechat_account?: string
  card_qr_code?: string
  /** They have asked to close the account. */
  is_close_apply?: Flag
}

/** An identity at WeChat, Apple or QQ. */
export type OutsideIdentity = Partial<Record<'oauth_id' | 'type' | 'nickname' | 'avatar' | 'openid', string>>

/** What a login answers: a token, or the outside identity that has no account yet. */
export type LoginResultRecord = OutsideIdentity & {
  token?: string
  /** In place of `token`, after registering. */
  access_token?: string
  /** The reason of a refusal. */
  message?: string
}

/** Who shared the link that a page was opened from, and the code of that share. */
export interface ShareUserData extends Userinfo {
  share_from: Id
  spm: string
  likes?: Numeric
}
