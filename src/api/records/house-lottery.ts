import type { Numeric } from '../types'

/**
 * The groups into which a housing lottery divides the buyers: "rcf" for skilled professionals (人才), "wfjt" for families
 * without a home, "yfjt" for families with a home.
 */
export type BuyerGroup = 'rcf' | 'wfjt' | 'yfjt'

/**
 * For each group of buyers: the number of flats (`nums`), the number of applications (`apply_nums`), and the
 * percentages of applications that pass the review (`pass_rate`) and win a flat (`win_rate`).
 */
type GroupFigures = Partial<Record<`${BuyerGroup}_${'nums' | 'apply_nums' | 'win_rate' | 'pass_rate'}`, Numeric>>

/**
 * The texts about a housing lottery, as HTML: the sales plan, the buyers who can take part, and the result. Each text
 * is empty until it is published.
 */
export type LotteryText = 'sale_plan' | 'intention_publicize' | 'lottery_result'

/** A housing lottery. It decides who can buy the flats in a new-home project. */
export interface HouseLotteryRecord extends GroupFigures, Partial<Record<LotteryText, string>> {
  id: number
  house_id?: number
  title?: string
  intention_apply_way?: string
  intention_apply_link?: string
  lottery_condition?: string
  condition_description?: string
  /** The buildings whose flats are sold in this housing lottery. */
  house_build_info?: { title: string }[]
  /**
   * The first and the last day of each stage, such as `intention_apply_start_date` for the applications. The other
   * stages are in the option set "house_lottery" of the site settings.
   */
  [date: `${string}_${'start' | 'end'}_date`]: string | undefined
}
