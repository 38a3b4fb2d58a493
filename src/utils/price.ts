import type { Numeric } from '@/api'

/** A price in the parts that are drawn differently: "均价", "18500", "元/㎡". */
export interface Price {
  type?: string
  amount: string
  unit?: string
}

/** An amount with its unit, or the fallback alone while there is none. */
export const priceOf = (amount: Numeric | null | undefined, unit: string | undefined, fallback: string): Price =>
  amount && Number(amount) !== 0 ? { amount: String(amount), unit } : { amount: fallback }
