import type { Numeric } from '../types'

/** The groups of buyers in a housing lottery. */
export type BuyerGroup =
  /** Skilled professionals (人才) */
  | 'rcf'
  /** Families without a home */
  | 'wfjt'
  /** Families with a home */
  | 'yfjt'

type GroupFigure =
  /** The number of flats for this group of buyers */
  | `${BuyerGroup}_nums`
  /** The number of applications from this group */
  | `${BuyerGroup}_apply_nums`
  /** The percentage of this group's applications that pass the review */
  | `${BuyerGroup}_pass_rate`
  /** The percentage of this group's applications that win a flat */
  | `${BuyerGroup}_win_rate`

/**
 * The texts about a housing lottery, as HTML: the sales plan, the buyers who can take part, and the result. Each text
 * is empty until it is published.
 */
export type LotteryText = 'sale_plan' | 'intention_publicize' | 'lottery_result'

/** A housing lottery. It decides who can buy the flats in a new-home project. */
export interface HouseLotteryRecord
  extends Partial<Record<GroupFigure, Numeric>>, Partial<Record<LotteryText, string>> {
  id: number
  house_id?: number
  title?: string
  intention_apply_way?: string
  intention_apply_link?: string
  lottery_condition?: string
  condition_description?: string
  /** The buildings whose flats are sold in this housing lottery. */
  house_build_info?: { title: string }[]
  /** The first and the last day of each stage, such as `intention_apply_start_date` for the applications. */
  [date: `${string}_${'start' | 'end'}_date`]: string | undefined
}
