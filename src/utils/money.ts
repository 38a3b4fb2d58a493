import type { Numeric } from '@/api/types'

/** Removes floating-point errors: 0.28999999999999998 becomes 0.29. */
export function exact(amount: number): number {
  return Number(amount.toPrecision(12))
}

/** Rounds an amount in yuan to two decimals. */
export const toFen = (yuan: number) => Math.round(exact(yuan * 100)) / 100

/** Returns the value of points in yuan, rounded down to two decimals or with `toWhole`. */
export function pointsWorth(points: number, yuanPerPoint: number, toWhole = Math.floor): number {
  return toWhole(exact(points * yuanPerPoint * 100)) / 100
}

/** The settings group "points". */
export interface PointSettings {
  user_point_deduct_switch?: Numeric
  /** The order amount in yuan below which no points may be spent. */
  user_point_deduct_min_amount?: Numeric
  /** Yuan per point. */
  user_point_money_rate?: Numeric
  /** The percentage of an order that points may cover. */
  user_point_deduct_max_rate?: Numeric
}

/** Returns how many of `balance` points may be spent on an order of `amount` yuan. */
export function mostPoints(balance: number, amount: number, settings: PointSettings): number {
  const allowed = (Number(settings.user_point_deduct_max_rate) * amount) / 100 / Number(settings.user_point_money_rate)
  return Number.isFinite(allowed) ? Math.max(0, Math.min(balance, exact(allowed))) : 0
}

/** Returns the discounted price. `discount` is the percentage that remains to be paid. */
export function discounted(price: number, discount: number): number {
  return exact((price * discount) / 100)
}

export interface Discountable {
  price?: Numeric
  discount?: Numeric
}

/** Returns a plan's discounted price with two decimals. */
export const amountOf = ({ price, discount }: Discountable) =>
  toFen(discounted(Number(price) || 0, Number(discount ?? 100))).toFixed(2)

const unitPriceOf = (total: number, area: number) => Math.round(exact((total / area) * 10_000))

/** The total (zj) is in 万 yuan, the unit price (dj) in yuan per unit of the area (mj). */
const priceRules: Record<string, (own: number, brother: number) => number> = {
  zj: unitPriceOf,
  mj: (area, total) => unitPriceOf(total, area),
  dj: (unitPrice, area) => toFen((area * unitPrice) / 10_000),
}

/** Calculates the third of total, area and unit price; "" if that is not possible. */
export function thirdPrice(key: string, own: unknown, brother: unknown): string {
  const rule = priceRules[key]
  const [a, b] = [Number(own), Number(brother)]
  return rule && a > 0 && b > 0 ? String(rule(a, b)) : ''
}
