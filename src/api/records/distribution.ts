import type { Flag, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { Picture } from './parts'
import type { PersonRecord } from './person'

/** A channel merchant that the viewer may join. */
export interface ChannelRecord extends PersonRecord {
  company?: string
  /** The viewer's own, once they have applied. */
  application?: { status_title?: string }
}

/** A new-home project as it is offered to outside sellers. */
export interface DistributionRecord {
  id: number
  title: string
  thumb?: string
  house_id: number
  house?: HouseRecord
  house_title?: string
  /** Its owner. */
  user_id?: number
  user?: PersonRecord

  /** For each deal: yuan a home with `commission_type` 1, percent with 2. */
  commission?: Numeric
  commission_type?: Numeric
  commission_desc?: string
  /** The homes on offer. */
  sale_num?: Numeric
  created_at?: string
  date_end?: string
  /** The rules of reporting, and the way of a viewing. */
  client_remark?: string
  client_flow?: string

  slogan?: string
  /** The pitch for the telephone. */
  call_excuse?: string
  house_features?: string

  /** The contacts on site. */
  residents?: PersonRecord[]
  agents_count?: number
  clients_count?: number
  /** 1: only the members of its channel merchants may report. */
  distribution_mode?: Numeric
  channels?: ChannelRecord[]
  has_joined_channel?: Flag
}

/** A client whom a seller has reported to a project. */
export interface ClientReportRecord {
  id: number
  name: string
  phone: string
  house?: Pick<HouseRecord, 'id' | 'title'>
  /** With `enable_location_clock` 1 a viewing must carry the device's position. */
  distribution?: { enable_location_clock?: Numeric }
  /** The seller. */
  user?: PersonRecord
  status: Numeric
  status_tran?: string
  created_at?: string
  /** What the client would pay. */
  intention_title?: string
  remark?: string
  visit_time?: string
  view_time?: string
  /** The adviser who received the viewing. */
  look_user_name?: string
  look_remark?: string
  tujis?: Picture[]
  video_url?: string
  failed_reason?: string
}

/** A deal with its commission. */
export interface CommissionLogRecord {
  id: number
  /** Who is credited; not always the one who reported the client. */
  user_id: number
  user?: PersonRecord
  report_user_id?: number
  client?: { name?: string; phone?: string }
  commission?: Numeric
  distribution?: { title?: string }
  /** As it was recorded on site. `amount` is in 万 yuan. */
  info?: { room_no?: string; deal_time?: string; sale_num?: Numeric; amount?: Numeric; images?: Picture[] }
  /** 1 once it is settled. */
  checked: Numeric
}

export interface DistributionStatRecord {
  /** Yuan that can be withdrawn. */
  commissions?: Numeric
  clients?: number
  look_clients?: number
  success_clients?: number
}

/** What can be withdrawn from one project. */
export interface CommissionBalanceRecord {
  distribution_id: number
  distribution?: { title?: string }
  commission?: Numeric
}

/** A withdrawal. */
export interface CommissionApplicationRecord {
  id: number
  distribution?: { title: string }
  user?: PersonRecord
  amount?: Numeric
  status: Numeric
  status_tran?: string
  created_at?: string
  /** The notes of the applicant, of the approval and of the transfer. */
  remark?: string
  checked_remark?: string
  arrive_remark?: string
}

export interface ChannelMemberRecord {
  id: number
  nickname?: string
  avatar?: string
}

export interface MemberApplicationRecord {
  id: number
  /** 1: to become a project's channel merchant; 2: to join one. */
  type: Numeric
  distribution?: { title?: string }
  user?: PersonRecord
  /** 0 waiting, 1 approved, 2 refused. */
  status: Numeric
  failed_reason?: string
}

/** A member at their place in a team. */
export interface TeamNodeRecord {
  id: number
  pid?: number
  /** The member's user id. */
  uid: Numeric
  user?: { nickname?: string; avatar?: string }
  /** The id of their level. */
  team_config_id: Numeric
  /** Takes nobody below. */
  is_leaf?: Flag
  children?: TeamNodeRecord[]
}

/** A level of a team. */
export interface TeamConfigRecord {
  id: number
  enabled: Numeric
  position_title?: string
  /** The roles that may fill it: as a search filter, and one by one. */
  role_key?: string | string[]
  role_info?: { id: number; key: string }[]
}
