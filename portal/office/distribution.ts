/** New-home distribution: channels report clients to a project and earn a commission on each deal. */
import { houses } from '../city/houses'
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'
import { stranger, type Lead } from './leads'

export interface Distribution {
  id: number
  title: string
  house_id: number
  /** Yuan for each home sold. */
  commission: number
  /** 1: a viewing must carry the device's position. */
  enable_location_clock: number
}

/** The stages of a report, in their order. */
export const STAGE = { reported: 0, confirmed: 1, viewingRecorded: 11, viewed: 2, dealt: 3, refused: 4 }

export interface ClientReport extends Lead {
  distribution_id: number
  status: number
  visit_time: string
  view_time?: string
  failed_reason?: string
}

export interface Deal {
  id: number
  user_id: number
  report_id: number
  distribution_id: number
  commission: number
  info: Record<string, unknown>
  /** 1 once it is settled and can be withdrawn. */
  checked: number
}

export interface Withdrawal {
  id: number
  user_id: number
  distribution_id: number
  amount: number
  status: number
}

export interface MemberApplication {
  id: number
  user_id: number
  /** 1: to become a channel; 2: to join one. */
  type: number
  status: number
  failed_reason: string
}

/** Somebody in a channel or a team. */
export interface Membership {
  id: number
  /** Who added them. */
  user_id: number
  uid: number
  pid?: number | null
}

export const distributions = table<Distribution>('Distribution', (db) =>
  [1, 2].map((id) => ({
    id,
    title: `${houses.get(db, id).title}分销`,
    house_id: id,
    commission: 8000,
    enable_location_clock: Number(id === 2),
  })),
)

/** One report of the account "agent" at each stage. */
export const clientReports = table<ClientReport>('DistributionClient', () =>
  Object.values(STAGE).map((status, at) => ({
    ...stranger(at + 1),
    user_id: accounts.agent.id,
    distribution_id: 1,
    status,
    visit_time: inDays(1 - at),
    failed_reason: status === STAGE.refused ? '该客户已由其他渠道报备' : '',
  })),
)

export const deals = table<Deal>('DistributionCommissionLog', () => [
  {
    id: 1,
    user_id: accounts.agent.id,
    report_id: 5,
    distribution_id: 1,
    commission: 8000,
    info: { room_no: '5#-1-802', deal_time: daysAgo(1) },
    checked: 1,
  },
])

export const memberApplications = table<MemberApplication>('DistributionMemberApplication', () => [
  { id: 1, user_id: accounts.uncertifiedAgent.id, type: 2, status: 0, failed_reason: '' },
  { id: 2, user_id: accounts.agency.id, type: 1, status: 0, failed_reason: '' },
])

export const withdrawals = table<Withdrawal>('DistributionCommissionApplication')
export const channelMembers = table<Membership>('DistributionChannelMember')
export const teamMembers = table<Membership>('DistributionTeam')
