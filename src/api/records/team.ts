/** Types for the brokers who work for an agency, and for the advisers who work for a new-home project. */
import type { Flag, Id, Numeric } from '../types'
import type { HouseRecord } from './house'
import type { PersonRecord, ShopRecord } from './person'

export interface AgencyRecord extends ShopRecord {
  /** The logged-in user's application to join this agency. Missing if the user has not applied. */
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

/** An adviser's application to work for a new-home project, or an invitation from the project to an adviser. */
export interface PlacementRecord {
  id: Id
  user_nickname?: string
  house_title?: string
  /** 0 while the application or the invitation is pending. Any other value means that it was accepted or refused. */
  status?: Numeric
  status_tran?: string
  created_at?: string
}

/** A new-home project for which the user works as an adviser. */
export interface ServedHouseRecord extends HouseRecord {
  /** Whether the user is always at the top of the project's list of advisers. */
  is_forever_top?: Flag
  /** The user is at the top of the project's list of advisers until this time. */
  date_top?: string
}
