import type { Numeric } from '../types'

/** Talents, families without a home, and families with one. */
export type BuyerGroup = 'rcf' | 'wfjt' | 'yfjt'

/** Flats, applicants, and two percentages. */
type GroupFigures = Partial<Record<`${BuyerGroup}_${'nums' | 'apply_nums' | 'win_rate' | 'pass_rate'}`, Numeric>>

/** The rich texts, each empty until it is published. */
export type LotteryText = 'sale_plan' | 'intention_publicize' | 'lottery_result'

/** The draw by which a project's flats are given out. */
export interface HouseLotteryRecord extends GroupFigures, Partial<Record<LotteryText, string>> {
  id: number
  house_id?: number
  title?: string
  intention_apply_way?: string
  intention_apply_link?: string
  lottery_condition?: string
  condition_description?: string
  /** The buildings on sale. */
  house_build_info?: { title: string }[]
  /** A pair for "intention_apply", and one for each option of the site's category "house_lottery". */
  [date: `${string}_${'start' | 'end'}_date`]: string | undefined
}
