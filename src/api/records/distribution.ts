import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** A firm that sells the homes of a new-home project for a commission. Users can apply to join it. */
export interface ChannelRecord extends PersonRecord {
  company?: string
  /** The logged-in user's application to join this firm. Missing if they have not applied. */
  application?: { status_title?: string }
}

/** A new-home project whose homes brokers can sell for a commission. */
export interface DistributionRecord {
  id: number
  title: string
  thumb?: string
  house_id: number
  house?: HouseRecord
  house_title?: string
  /** The id of the user who has allowed brokers to sell the homes of this project. */
  user_id?: number
  user?: PersonRecord

  /** The commission for each home: in yuan if `commission_type` is 1, or in percent of the home's price if it is 2. */
  commission?: Numeric
  commission_type?: Numeric
  commission_desc?: string
  /** The number of homes in the project that are for sale. */
  sale_num?: Numeric
  created_at?: string
  date_end?: string
  /** The rules that brokers must follow when they register a client with the project. */
  client_remark?: string
  /** A text for brokers that explains the steps of a viewing with a client. */
  client_flow?: string

  slogan?: string
  /** A text that brokers can use when they call a client about the project. */
  call_excuse?: string
  house_features?: string

  /** The contact persons at the project. The server's name is misleading: these people do not live there. */
  residents?: PersonRecord[]
  agents_count?: number
  clients_count?: number
  /** 1 if brokers must belong to one of the firms in `channels` to register clients with this project. */
  distribution_mode?: Numeric
  channels?: ChannelRecord[]
  /** Whether the logged-in user's own firm already sells the homes of this project. */
  has_joined_channel?: Flag
}

/** A client whom a broker has registered with a new-home project. */
export interface ClientReportRecord {
  id: number
  name: string
  phone: string
  house?: Pick<HouseRecord, 'id' | 'title'>
  /** If `enable_location_clock` is 1, the app sends the phone's position when the broker records a viewing. */
  distribution?: { enable_location_clock?: Numeric }
  /** The broker who has registered the client. */
  user?: PersonRecord
  status: Numeric
  status_tran?: string
  created_at?: string
  /** The price that the client wants to pay for a home, as text. The field's name is misleading. */
  intention_title?: string
  remark?: string
  visit_time?: string
  view_time?: string
  /** The name of the adviser who received the client at the viewing. */
  look_user_name?: string
  look_remark?: string
  tujis?: Picture[]
  video_url?: string
  failed_reason?: string
}

/** A sale to a client whom a broker had registered with a new-home project, and the commission for it. */
export interface CommissionLogRecord {
  id: number
  /** The user who earns the commission. */
  user_id: number
  user?: PersonRecord
  /** The broker who had registered the client. The commission may go to another user. */
  report_user_id?: number
  client?: { name?: string; phone?: string }
  commission?: Numeric
  distribution?: { title?: string }
  /** The details of the sale. `amount` is the price in 万 (10,000 yuan), `sale_num` is the number of homes sold. */
  info?: { room_no?: string; deal_time?: string; sale_num?: Numeric; amount?: Numeric; images?: Picture[] }
  /** 0 if the commission is pending ("待结算"), 1 if it is settled ("已结算"). */
  checked: Numeric
}

export interface DistributionStatRecord {
  /** The commission that the user can withdraw now, in yuan. */
  commissions?: Numeric
  clients?: number
  look_clients?: number
  success_clients?: number
}

/** The commission that the user has earned with one project and can withdraw now. */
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
  /** A note by the user who wants to withdraw the commission. */
  remark?: string
  /** A note by the person who has decided about the request. */
  checked_remark?: string
  /** A note about the bank transfer. */
  arrive_remark?: string
}

export type ChannelMemberRecord = Pick<PersonRecord, 'id' | 'nickname' | 'avatar'>

export interface MemberApplicationRecord {
  id: number
  /** 1 if a firm applies to sell the homes of a project, 2 if a person applies to join such a firm. */
  type: Numeric
  distribution?: { title?: string }
  user?: PersonRecord
  /** The state of the application: 0 undecided, 1 accepted, 2 refused. */
  status: Numeric
  failed_reason?: string
}

/** A member of a sales team. The team is a tree: `children` contains the members one level below this member. */
export interface TeamNodeRecord {
  id: number
  pid?: number
  /** The user id of this team member. */
  uid: Numeric
  user?: { nickname?: string; avatar?: string }
  /** The id of the `TeamConfigRecord` that describes the member's position in the team. */
  team_config_id: Numeric
  /** 1 if nobody can be added to the team below this member. */
  is_leaf?: Flag
  children?: TeamNodeRecord[]
}

/** A position in the hierarchy of a sales team, such as "案场经理" (sales office manager). */
export interface TeamConfigRecord {
  id: number
  enabled: Numeric
  position_title?: string
  /** The keys of the membership levels whose users can get this position, such as "adviser_2". */
  role_key?: string | string[]
  /** The same membership levels as in `role_key`, with their ids. */
  role_info?: { id: number; key: string }[]
}
