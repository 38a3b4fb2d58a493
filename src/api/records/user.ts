import type { Id, Numeric } from '../types'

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
  is_vip?: Numeric | boolean
  point?: Numeric
  agency_id?: Id
  agency_name?: string
}

/** Who shared the link that a page was opened from, and the code of that share. */
export interface ShareUserData extends Userinfo {
  share_from: Id
  spm: string
}
