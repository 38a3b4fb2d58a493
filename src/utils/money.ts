import type { Numeric } from '@/api/types'

/** Removes floating-point errors: `exact(0.1 + 0.2)` returns 0.3 instead of 0.30000000000000004. */
export function exact(amount: number): number {
  return Number(amount.toPrecision(12))
}

/** Rounds an amount in yuan to whole fen (0.01 yuan). The result is still in yuan. */
export const roundToFen = (yuan: number) => Math.round(exact(yuan * 100)) / 100

/**
 * Returns how many yuan a number of points is worth, with two decimals. Rounds down, unless the caller passes another
 * `round` function.
 */
export function pointsWorth(points: number, yuanPerPoint: number, round = Math.floor): number {
  return round(exact(points * yuanPerPoint * 100)) / 100
}

/** The site's settings for paying with points. */
export interface PointSettings {
  user_point_deduct_switch?: Numeric
  /** If an order costs less than this amount in yuan, the user cannot pay any part of it with points. */
  user_point_deduct_min_amount?: Numeric
  /** The value of one point, in yuan. */
  user_point_money_rate?: Numeric
  /** The maximum share of an order that can be paid with points, in percent. */
  user_point_deduct_max_rate?: Numeric
}

/** Returns how many points a user who has `balance` points may spend on an order of `amount` yuan. */
export function mostPoints(balance: number, amount: number, settings: PointSettings): number {
  const allowed = (Number(settings.user_point_deduct_max_rate) * amount) / 100 / Number(settings.user_point_money_rate)
  return Number.isFinite(allowed) ? Math.max(0, Math.min(balance, exact(allowed))) : 0
}

/** Returns the discounted price. `discount` is the percentage that the user still pays: 80 means 20% off. */
export function discounted(price: number, discount: number): number {
  return exact((price * discount) / 100)
}

export interface Discountable {
  price?: Numeric
  discount?: Numeric
}

/** Returns the discounted price of a plan, such as a membership, in yuan with two decimals. */
export const amountOf = ({ price, discount }: Discountable) =>
  roundToFen(discounted(Number(price) || 0, Number(discount ?? 100))).toFixed(2)

const unitPriceOf = (totalInWan: number, area: number) => Math.round(exact((totalInWan / area) * 10_000))
const totalInWanOf = (unitPrice: number, area: number) => roundToFen((area * unitPrice) / 10_000)

/**
 * Calculates a price of a property from two other values. `key` is the name of the first one:
 *
 * - `thirdPrice('zj', totalPrice, area)` returns the unit price.
 * - `thirdPrice('mj', area, totalPrice)` returns the unit price.
 * - `thirdPrice('dj', unitPrice, area)` returns the total price.
 */
export function thirdPrice(key: string, value: unknown, other: unknown): string {
  const rules: Record<string, (value: number, other: number) => number> = {
    zj: (total, area) => unitPriceOf(total, area),
    mj: (area, total) => unitPriceOf(total, area),
    dj: (unitPrice, area) => totalInWanOf(unitPrice, area),
  }
  const rule = rules[key]
  const [a, b] = [Number(value), Number(other)]
  return rule && a > 0 && b > 0 ? String(rule(a, b)) : ''
}
