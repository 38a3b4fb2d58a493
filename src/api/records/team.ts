/** The brokers of an agency, and the advisers of a project. */
import type { Flag, Id, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { PersonRecord, ShopRecord } from './person'

export interface AgencyRecord extends ShopRecord {
  /** The user's own application to join the agency, if there is one. */
  application?: Pick<AgentApplicationRecord, 'status_title'>
}

export interface AgencyBrokerRecord extends PersonRecord {
  last_login_at?: string
}

export interface AgentApplicationRecord {
  id: Id
  agent_name?: string
  avatar?: string
  /** The state of the application: 0 pending, 1 approved, 2 refused. */
  status?: Numeric
  status_title?: string
  created_at?: string
}

/** An adviser's application to advise on a project, or the project's invitation to an adviser. */
export interface PlacementRecord {
  id: Id
  user_nickname?: string
  house_title?: string
  /** 0 while the application or the invitation is pending. Any other value means that it has been decided. */
  status?: Numeric
  status_tran?: string
  created_at?: string
}

/**
 * A project on which the user advises. The user can pay to be pinned to the top of its list of advisers. The placement
 * ends at `date_top`, unless `is_forever_top` is 1.
 */
export interface ServedHouseRecord extends HouseRecord {
  is_forever_top?: Flag
  date_top?: string
}
