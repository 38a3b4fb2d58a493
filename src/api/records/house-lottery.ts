import type { Numeric } from '../types'

/**
 * The groups of buyers in a housing lottery: "rcf" for skilled professionals (人才), "wfjt" for families without a home,
 * "yfjt" for families with a home.
 */
export type BuyerGroup = 'rcf' | 'wfjt' | 'yfjt'

/**
 * The figures of each group of buyers: the flats on offer, the applicants, the percentage of applicants who win, and
 * the percentage whose application is accepted.
 */
type GroupFigures = Partial<Record<`${BuyerGroup}_${'nums' | 'apply_nums' | 'win_rate' | 'pass_rate'}`, Numeric>>

/**
 * The published texts of a housing lottery, as HTML: the sales plan, the list of qualified buyers, and the result. A
 * text is empty until it is published.
 */
export type LotteryText = 'sale_plan' | 'intention_publicize' | 'lottery_result'

/** A housing lottery. It decides which applicants may buy the flats of a new project. */
export interface HouseLotteryRecord extends GroupFigures, Partial<Record<LotteryText, string>> {
  id: number
  house_id?: number
  title?: string
  intention_apply_way?: string
  intention_apply_link?: string
  lottery_condition?: string
  condition_description?: string
  /** The buildings whose flats are on sale. */
  house_build_info?: { title: string }[]
  /**
   * The first and the last day of a stage of the housing lottery. Buyers can apply, for example, from
   * `intention_apply_start_date` to `intention_apply_end_date`. The names of the other stages are the keys of the
   * option set "house_lottery" in the site settings.
   */
  [date: `${string}_${'start' | 'end'}_date`]: string | undefined
}
