import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

export interface FollowUp {
  id: number
  user_id: number
  appointment_id?: number
  demand_id?: number
  intention: string
  gjlx: string
  gjfs: string
  content: string
  date_next: string
  content_next: string
  created_at: string
}

/** The newest comes first. */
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
])
