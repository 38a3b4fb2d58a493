/*
 * Extends a won prize with optional details about its user, activity and redemption.
 */
import type { WonPrize } from './own'

export interface CoinPrizeRecord extends WonPrize {
  created_at?: string
  user?: { nickname?: string }
  activity_info?: { title?: string }
  redeem_address?: string
  redeem_desc?: string
  redeem_tel?: string
}
