export interface CoinPrizeRecord {
  prize_title?: string
  prize_desc?: string
  created_at?: string
  user?: { nickname?: string | null } | null
}
