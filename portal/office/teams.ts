/** The applications of brokers to agencies and of advisers to projects, and the invitations of advisers. */
import { cases } from '../city/cases'
import { accounts } from '../city/users'
import { daysAgo, hoursAgo, inDays, table } from '../core'
import { REVIEW } from './certifications'

interface Request {
  id: number
  /** The broker or the adviser. */
  user_id: number
  /**
   * One of the values in REVIEW, which applications and invitations share.
   */
  status: number
  created_at: string
}

export interface AgencyApplication extends Request {
  agency_id: number
}

/**
 * Used in both directions: an adviser applying to a project and a project inviting an adviser. The
 * table that holds the row tells which.
 */
export interface Placement extends Request {
  house_id: number
}

const { agency, adviser, uncertifiedAgent, agentWithoutQuota } = accounts
const { pending, approved, refused } = REVIEW

/**
 * Expects the newest row first and numbers the rows backwards, so that higher ids are newer. Of
 * six rows, the first gets id 6 and is 3 hours old, the last gets id 1 and is 3 + 5 × 31 = 158
 * hours old. Inserting a row at the top therefore leaves the ids of the others alone, but makes
 * them 31 hours older.
 */
const dated = <T>(rows: T[]) =>
  rows.map((row, at) => ({ ...row, id: rows.length - at, created_at: hoursAgo(3 + at * 31) }))

export const agencyApplications = table<AgencyApplication>('AgentApplication', () =>
  dated([
    { user_id: cases.shop.newBroker + 1, agency_id: agency.id, status: pending },
    { user_id: cases.shop.newBroker + 2, agency_id: agency.id, status: pending },
    // Cannot be accepted, because the broker has joined another agency since.
    { user_id: agentWithoutQuota.id, agency_id: agency.id, status: pending },
    { user_id: uncertifiedAgent.id, agency_id: 33, status: pending },
    { user_id: uncertifiedAgent.id, agency_id: 34, status: refused },
    { user_id: cases.shop.newBroker + 3, agency_id: agency.id, status: refused },
  ]),
)

/**
 * The same adviser has a request in each of the three states, and users 47 and 49 add pending
 * ones.
 */
export const adviserApplications = table<Placement>('AdviserHouseApplication', () =>
  dated([
    { user_id: adviser.id, house_id: 14, status: pending },
    { user_id: 47, house_id: 15, status: pending },
    { user_id: 49, house_id: 21, status: pending },
    { user_id: adviser.id, house_id: 16, status: refused },
    { user_id: adviser.id, house_id: 13, status: approved },
  ]),
)

/**
 * These invitations concern other projects than the adviser's applications above, so no project
 * appears in both lists for this adviser.
 */
export const adviserInvitations = table<Placement>('AdviserInvitation', () =>
  dated([
    { user_id: adviser.id, house_id: 22, status: pending },
    { user_id: adviser.id, house_id: 26, status: pending },
    { user_id: adviser.id, house_id: 12, status: approved },
  ]),
)

/** An adviser's paid place at the top of a project's advisers. */
interface ProjectTop {
  id: number
  user_id: number
  house_id: number
  is_forever_top: number
  date_top: string
}

/**
 * The three rows cover a permanent place, one that runs for another 12 days and one that ended 4
 * days ago.
 */
export const projectTops = table<ProjectTop>('HouseAdviser', () => [
  { id: 1, user_id: adviser.id, house_id: cases.house.complete, is_forever_top: 1, date_top: '' },
  { id: 2, user_id: adviser.id, house_id: cases.house.oneSize, is_forever_top: 0, date_top: inDays(12) },
  { id: 3, user_id: adviser.id, house_id: cases.house.withoutPhone, is_forever_top: 0, date_top: daysAgo(4) },
])
