import type { Numeric } from '../types'

export interface CoinPrizeRecord {
  prize_title?: string
  prize_desc?: string
  created_at?: string
  user?: { nickname?: string }
  activity_info?: { title?: string }
  /** Whether the winner has collected the prize: 1 not yet, 2 collected, 3 expired, 4 invalid. */
  redeem_status?: Numeric
  redeem_status_title?: string
  redeem_start_time?: string
  redeem_end_time?: string
  redeem_address?: string
  redeem_desc?: string
  redeem_tel?: string
}
