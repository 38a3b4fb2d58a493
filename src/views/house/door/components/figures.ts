/** The prices of a floor plan, and its mortgage payments. */
import type { HouseTypeRecord } from '@/api/records/house'
import { figure, monthlyPayment } from '@/utils/listing'
import { planPrice, planTotal, quantity, squareMetres } from '@/utils/presenters'

type Priced = Pick<HouseTypeRecord, 'dj' | 'mj' | 'ratio'>

/** The interest rate if the site has not set one, in percent per year. */
const DEFAULT_RATE = 4.9

/** Returns the interest rate in percent per year. `setting` is the site's value for it. */
export function rateOf(setting: unknown): number {
  const rate = Number.parseFloat(String(setting))
  return rate > 0 ? rate : DEFAULT_RATE
}

const inWan = (yuan: number) => (yuan / 10_000).toFixed(2)

export const tilesOf = (plan: Priced) => [
  figure('参考均价', planPrice(plan)),
  figure('参考总价', quantity(inWan(planTotal(plan)), '万/套', '-')),
  figure('建筑面积', squareMetres(plan.mj)),
]

/**
 * Returns the down payment and the monthly payment, such as "3成约30.00万，月供约3715元/月". `rate` is the interest rate in
 * percent per year. Returns an empty string if the price or the ratio is missing.
 */
export function yuegongComputer(plan: Priced, rate: number): string {
  const [total, tenths] = [planTotal(plan), Number.parseFloat(String(plan.ratio))]
  if (!total || Number.isNaN(tenths)) return ''
  const downPayment = (total * tenths) / 10
  return `${plan.ratio}成约${inWan(downPayment)}万，月供约${monthlyPayment(total - downPayment, rate)}元/月`
}
