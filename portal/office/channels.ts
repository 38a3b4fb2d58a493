/** The sellers of a distribution: channels with their members, and the project's own team. */
import { cases } from '../city/cases'
import { accounts } from '../city/users'
import { table, type Db } from '../core'
import { REVIEW } from './certifications'

export const APPLICATION = { merchant: 1, member: 2 }

export interface MemberApplication {
  id: number
  user_id: number
  type: number
  distribution_id: number
  /** The channel that the user wants to join. */
  channel_user_id?: number
  status: number
  failed_reason?: unknown
}

const { open, clocked, restricted } = cases.distribution
const { adviser, agency, agent, company, resident } = accounts

const toJoin = { type: APPLICATION.member, distribution_id: restricted, channel_user_id: agency.id }
const toSell = (distribution_id: number) => ({ type: APPLICATION.merchant, distribution_id })

export const memberApplications = table<MemberApplication>('DistributionMemberApplication', () =>
  [
    { ...toJoin, user_id: accounts.uncertifiedAgent.id, status: REVIEW.pending },
    { ...toSell(clocked), user_id: 34, status: REVIEW.pending },
    { ...toJoin, user_id: agent.id, status: REVIEW.approved },
    { ...toJoin, user_id: 23, status: REVIEW.refused, failed_reason: '暂不接收门店以外的经纪人' },
    { ...toSell(restricted), user_id: agency.id, status: REVIEW.approved },
    { ...toSell(restricted), user_id: 32, status: REVIEW.approved },
    { ...toSell(open), user_id: agency.id, status: REVIEW.approved },
    { ...toSell(restricted), user_id: 33, status: REVIEW.refused, failed_reason: '营业执照已过期' },
  ].map((application, at) => ({ id: at + 1, ...application })),
)

/** `user_id` is the agency or company that is the channel, `uid` a broker in it. */
export const channelMembers = table('DistributionChannelMember', () =>
  [...[agent.id, 14, 18, 22].map((uid) => ({ user_id: agency.id, uid })), { user_id: company.id, uid: adviser.id }].map(
    (member, at) => ({ id: at + 1, ...member }),
  ),
)

/** Returns the user ids of a distribution's channels. */
export const channelsOf = (db: Db, distribution_id: number) =>
  memberApplications
    .all(db)
    .filter((row) => row.type === APPLICATION.merchant && row.status === REVIEW.approved)
    .flatMap((row) => (row.distribution_id === distribution_id ? row.user_id : []))

export const isInChannel = (db: Db, channel: number, uid: number) =>
  channelMembers.all(db).some((row) => row.user_id === channel && row.uid === uid)

/** Returns the channel of a member. */
export const channelOf = (db: Db, uid: number) => channelMembers.all(db).find((row) => row.uid === uid)?.user_id

/** Returns the channel through which a user sells a distribution. */
export const channelFor = (db: Db, distribution_id: number, uid: number) =>
  channelsOf(db, distribution_id).find((channel) => isInChannel(db, channel, uid))

/** Returns the channel of a user's new reports to a distribution, or 0 without one. */
export const channelOfReport = (db: Db, distribution_id: number, uid: number) =>
  channelFor(db, distribution_id, uid) ?? channelOf(db, uid) ?? 0

/** Top level first. */
export const TEAM_LEVELS = [
  { id: 1, enabled: 1, position_title: '营销总监', role_key: 'company', role_info: [{ id: 7, key: 'company' }] },
  { id: 2, enabled: 0, position_title: '区域经理', role_key: 'adviser_2', role_info: [] },
  {
    id: 3,
    enabled: 1,
    position_title: '案场经理',
    role_key: 'resident,adviser_2',
    role_info: [{ id: 10, key: 'resident' }],
  },
  {
    id: 4,
    enabled: 1,
    position_title: '置业顾问',
    role_key: 'agent_1,agent_2,adviser_1,adviser_2',
    role_info: [
      { id: 4, key: 'agent' },
      { id: 8, key: 'adviser' },
    ],
  },
]

export interface TeamNode {
  id: number
  pid: number | null
  uid: number
  team_config_id: number
}

/** The account "company" leads the team, and "resident" is on the middle level. */
export const teamMembers = table<TeamNode>('DistributionTeam', () => [
  { id: 1, pid: null, uid: company.id, team_config_id: 1 },
  { id: 2, pid: 1, uid: resident.id, team_config_id: 3 },
  { id: 3, pid: 1, uid: 52, team_config_id: 3 },
  { id: 4, pid: 1, uid: 53, team_config_id: 2 },
  { id: 5, pid: 2, uid: 42, team_config_id: 4 },
  { id: 6, pid: 2, uid: 43, team_config_id: 4 },
  { id: 7, pid: 3, uid: 44, team_config_id: 4 },
  { id: 8, pid: 4, uid: 45, team_config_id: 4 },
])
