/** Who works for an agency, and who advises on a project. */
import type { Flag, Id, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { PersonRecord, ShopRecord } from './person'

export interface AgencyRecord extends ShopRecord {
  /** The asking broker's, if they have applied. */
  application?: Pick<AgentApplicationRecord, 'status_title'>
}

export interface AgencyBrokerRecord extends PersonRecord {
  last_login_at?: string
}

export interface AgentApplicationRecord {
  id: Id
  agent_name?: string
  avatar?: string
  /** 0 while it is pending, 1 approved, 2 refused. */
  status?: Numeric
  status_title?: string
  created_at?: string
}

/** An adviser's application to a project, or the project's invitation. */
export interface PlacementRecord {
  id: Id
  user_nickname?: string
  house_title?: string
  /** The number 0 while it is pending; any other value is decided. */
  status?: Numeric
  status_tran?: string
  created_at?: string
}

/** A project with the asking adviser's own place at the top of its advisers. */
export interface ServedHouseRecord extends HouseRecord {
  is_forever_top?: Flag
  date_top?: string
}
