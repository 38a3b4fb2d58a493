import type { Flag, Id, Numeric } from '../types'
import type { Label } from './parts'

export type AccountTypeKey = 'member' | 'agent' | 'agency' | 'adviser' | 'company' | 'admin' | 'resident'

/** The profile of a user. */
export interface Userinfo {
  id: Id
  /** The user's phone number. Empty until the user has added one. */
  phone: string
  account_type_key: AccountTypeKey
  account_type_title?: string
  /** The key of the user's membership level, such as "adviser_2". */
  role_key?: string
  role_title?: string
  role_expire?: string
  nickname?: string
  name?: string
  avatar?: string
  email?: string
  /** The id of the user's chat account. */
  yx_accid?: string
  /** The token that logs the user in to the chat. */
  yx_token?: string
  /** The user's certifications by type. "chongzhirenzheng" is granted for a payment into the wallet. */
  auths?: Partial<Record<string, { is_renzheng?: Numeric | boolean }>>
  is_vip?: Flag
  point?: Numeric
  agency_id?: Id
  agency_name?: string
  /** Whether the user has paid for their membership level. */
  is_pay?: Flag
  /** The user's shop is pinned to the top of the list of shops until this time. */
  date_top?: string
  /** The short name of an agency. */
  company?: string
  /** The notice that the user shows on their shop's page. */
  dpgg?: string
  /** The number of years that the user has worked in the trade. */
  cynx?: Numeric
  agent_regions_title?: Label[]
  main_community_title?: Label[]
  service_time_title?: string
  wechat_account?: string
  card_qr_code?: string
  /** Whether the user has asked to close their account. */
  is_close_apply?: Flag
}

/** The identity of a user at WeChat, Apple or QQ. */
export type OutsideIdentity = Partial<Record<'oauth_id' | 'type' | 'nickname' | 'avatar' | 'openid', string>>

/**
 * The response to a login. It contains a token, unless the user has logged in with WeChat or Apple and this login is
 * not linked to an account yet. The response then contains the identity of the user at WeChat or Apple.
 */
export type LoginResultRecord = OutsideIdentity & {
  token?: string
  /** The token in the response to a registration. A login has it in `token`. */
  access_token?: string
  /** The reason why the server has refused the login. */
  message?: string
}

/** The user who has shared the link that opened the page. `spm` is the code of that share. */
export interface ShareUserData extends Userinfo {
  share_from: Id
  spm: string
  likes?: Numeric
}
