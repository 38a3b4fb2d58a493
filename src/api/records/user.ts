import type { Flag, Id, Numeric } from '../types'
import type { ShopProfile } from './person'

export type AccountTypeKey = 'member' | 'agent' | 'agency' | 'adviser' | 'company' | 'admin' | 'resident'

/** The profile of a user. */
export interface Userinfo extends ShopProfile {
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
  /** The token with which the app logs the user in to the chat. */
  yx_token?: string
  /**
   * The user's certifications, by type. "chongzhirenzheng" means that the user has paid money into their wallet. Some
   * sites require this before a user can publish listings.
   */
  auths?: Partial<Record<string, { is_renzheng?: Numeric | boolean }>>
  point?: Numeric
  agency_id?: Id
  agency_name?: string
  /** Whether the user has paid for their membership level. */
  is_pay?: Flag
  /** Until this time, the user's shop (their public page) is at the top of the list of shops. */
  date_top?: string
  wechat_account?: string
  card_qr_code?: string
  /** Whether the user has asked the site to close their account. */
  is_close_apply?: Flag
}

/** The data that WeChat, Apple or QQ sends about a user who logs in there. */
export type OutsideIdentity = Partial<Record<'oauth_id' | 'type' | 'nickname' | 'avatar' | 'openid', string>>

export type LoginResultRecord = OutsideIdentity & {
  /** Missing if the user's WeChat, Apple or QQ account is not linked to an account of the portal yet. */
  token?: string
  /** The token after a registration, instead of `token`. */
  access_token?: string
  /** Why the login has failed, as a text for the user. */
  message?: string
}

/** The user who has shared the link to the current page. `spm` is a code that the server has created for this link. */
export interface ShareUserData extends Userinfo {
  share_from: Id
  spm: string
  likes?: Numeric
}
