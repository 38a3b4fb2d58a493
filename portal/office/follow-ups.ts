/*
 * Keeps notes on contacts with clients in a table seeded with three rows, two tied to named
 * accounts and one to user 42. Seeded dates are offsets from the current time, so they are not
 * fixed calendar days.
 */
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

export interface FollowUp {
  id: number
  user_id: number
  /**
   * The seeded rows set this and leave out `demand_id`.
   */
  appointment_id?: number
  demand_id?: number
  intention: string
  gjlx: string
  gjfs: string
  content: string
  /**
   * Empty if no next step is planned, as in row 3, where `content_next` is empty too.
   */
  date_next: string
  content_next: string
  created_at: string
}

/** Newest first. */
export const followUps = table<FollowUp>('Follow', () => [
  {
    id: 1,
    user_id: accounts.agent.id,
    appointment_id: 1,
    intention: 'gao',
    gjlx: '1',
    gjfs: '1',
    content: '客户对户型满意，想再看看同小区的房源。',
    date_next: inDays(2),
    content_next: '约周末复看',
    created_at: daysAgo(0.1),
  },
  {
    id: 2,
    user_id: accounts.adviser.id,
    appointment_id: 3,
    intention: 'gao',
    gjlx: '3',
    gjfs: '4',
    content: '看了两个样板间，更喜欢南北通透的三房。',
    date_next: inDays(3),
    content_next: '发首付和月供的测算',
    created_at: daysAgo(0.2),
  },
  {
    id: 3,
    user_id: 42,
    appointment_id: 3,
    intention: 'zhong',
    gjlx: '1',
    gjfs: '1',
    content: '电话确认了到访时间，一家三口过来。',
    date_next: '',
    content_next: '',
    created_at: daysAgo(0.7),
  },
])
