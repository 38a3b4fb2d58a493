import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** A channel merchant: a firm whose members sell a project's homes for a commission. The user may apply to join it. */
export interface ChannelRecord extends PersonRecord {
  company?: string
  /** The user's own application to join the channel merchant, if there is one. */
  application?: { status_title?: string }
}

/**
 * A new-home project that brokers and other outside sellers can sell. They register their clients with the project. A
 * sale to a registered client earns a commission.
 */
export interface DistributionRecord {
  id: number
  title: string
  thumb?: string
  house_id: number
  house?: HouseRecord
  house_title?: string
  /** The id of the user who has opened the project to outside sellers. */
  user_id?: number
  user?: PersonRecord

  /** The commission for each sale. It is in yuan if `commission_type` is 1, and in percent of the price if it is 2. */
  commission?: Numeric
  commission_type?: Numeric
  commission_desc?: string
  /** The number of homes on offer. */
  sale_num?: Numeric
  created_at?: string
  date_end?: string
  /** The rules for registering a client with the project. */
  client_remark?: string
  /** The steps of a viewing with a client, as text. */
  client_flow?: string

  slogan?: string
  /** A text that a seller can use in a phone call with a client. */
  call_excuse?: string
  house_features?: string

  /** The contact persons at the project's sales office. */
  residents?: PersonRecord[]
  agents_count?: number
  clients_count?: number
  /** 1 if only members of the project's channel merchants may register clients. */
  distribution_mode?: Numeric
  channels?: ChannelRecord[]
  /** Whether the user's firm is a channel merchant of the project. */
  has_joined_channel?: Flag
}

/** A client whom a seller has registered with a project. */
export interface ClientReportRecord {
  id: number
  name: string
  phone: string
  house?: Pick<HouseRecord, 'id' | 'title'>
  /** If `enable_location_clock` is 1, a viewing can only be recorded together with the device's position. */
  distribution?: { enable_location_clock?: Numeric }
  /** The seller who has registered the client. */
  user?: PersonRecord
  status: Numeric
  status_tran?: string
  created_at?: string
  /** The price that the client wants to pay, as text. */
  intention_title?: string
  remark?: string
  visit_time?: string
  view_time?: string
  /** The name of the adviser who received the client for the viewing. */
  look_user_name?: string
  look_remark?: string
  tujis?: Picture[]
  video_url?: string
  failed_reason?: string
}

/** A sale to a registered client, and the commission for it. */
export interface CommissionLogRecord {
  id: number
  /** The id of the user who earns the commission. It is not always the user who registered the client. */
  user_id: number
  user?: PersonRecord
  report_user_id?: number
  client?: { name?: string; phone?: string }
  commission?: Numeric
  distribution?: { title?: string }
  /** The details of the sale, as entered at the sales office. `amount` is in 万 (10,000 yuan). */
  info?: { room_no?: string; deal_time?: string; sale_num?: Numeric; amount?: Numeric; images?: Picture[] }
  /** 1 if the commission has been settled. */
  checked: Numeric
}

export interface DistributionStatRecord {
  /** The commission that the user can withdraw, in yuan. */
  commissions?: Numeric
  clients?: number
  look_clients?: number
  success_clients?: number
}

/** The commission that the user can withdraw for one project. */
export interface CommissionBalanceRecord {
  distribution_id: number
  distribution?: { title?: string }
  commission?: Numeric
}

/** A user's request to withdraw their commission. */
export interface CommissionApplicationRecord {
  id: number
  distribution?: { title: string }
  user?: PersonRecord
  amount?: Numeric
  status: Numeric
  status_tran?: string
  created_at?: string
  /** The applicant's note. */
  remark?: string
  /** The note of the person who has reviewed the request. */
  checked_remark?: string
  /** The note on the bank transfer. */
  arrive_remark?: string
}

export interface ChannelMemberRecord {
  id: number
  nickname?: string
  avatar?: string
}

export interface MemberApplicationRecord {
  id: number
  /** 1 if a firm applies to become a channel merchant of the project, 2 if a person applies to join such a firm. */
  type: Numeric
  distribution?: { title?: string }
  user?: PersonRecord
  /** The state of the application: 0 pending, 1 approved, 2 refused. */
  status: Numeric
  failed_reason?: string
}

/** A member of a sales team, with the members below them. */
export interface TeamNodeRecord {
  id: number
  pid?: number
  /** The user id of the team member. */
  uid: Numeric
  user?: { nickname?: string; avatar?: string }
  /** The id of the member's team level, a `TeamConfigRecord`. */
  team_config_id: Numeric
  /** 1 if no members can be added below this member. */
  is_leaf?: Flag
  children?: TeamNodeRecord[]
}

/** A level of a sales team, such as "案场经理" (sales office manager). */
export interface TeamConfigRecord {
  id: number
  enabled: Numeric
  position_title?: string
  /** The membership levels that are allowed at this team level. The search for new members filters by them. */
  role_key?: string | string[]
  /** The same membership levels as in `role_key`, with their ids. */
  role_info?: { id: number; key: string }[]
}
