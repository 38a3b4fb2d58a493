import type { Numeric } from '@/api/types'

/** Drops the noise of binary fractions: 0.28999999999999998 is 0.29. */
export function exact(amount: number): number {
  return Number(amount.toPrecision(12))
}

/** An amount in yuan with at most two decimals. */
export const toFen = (yuan: number) => Math.round(exact(yuan * 100)) / 100

/** What points are worth in yuan, cut down (or otherwise made whole) to fen. */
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

/** How many of `balance` points may go towards an order of `amount` yuan. */
export function mostPoints(balance: number, amount: number, settings: PointSettings): number {
  const allowed = (Number(settings.user_point_deduct_max_rate) * amount) / 100 / Number(settings.user_point_money_rate)
  return Number.isFinite(allowed) ? Math.max(0, Math.min(balance, exact(allowed))) : 0
}

/** `discount` is the percentage of the price that is charged. */
export function discounted(price: number, discount: number): number {
  return exact((price * discount) / 100)
}

export interface Discountable {
  price?: Numeric
  discount?: Numeric
}

/** What a plan costs after its discount, with two decimals. */
export const amountOf = ({ price, discount }: Discountable) =>
  toFen(discounted(Number(price) || 0, Number(discount ?? 100))).toFixed(2)

const unitPriceOf = (total: number, area: number) => Math.round(exact((total / area) * 10_000))

/** A total (zj) is in 万 yuan, a unit price (dj) in yuan for one unit of the area (mj), be it a ㎡ or a 亩. */
const priceRules: Record<string, (own: number, brother: number) => number> = {
  zj: unitPriceOf,
  mj: (area, total) => unitPriceOf(total, area),
  dj: (unitPrice, area) => toFen((area * unitPrice) / 10_000),
}

/** The third of total, area and unit price, or "" when the two given ones do not yield it. */
export function thirdPrice(key: string, own: unknown, brother: unknown): string {
  const rule = priceRules[key]
  const [a, b] = [Number(own), Number(brother)]
  return rule && a > 0 && b > 0 ? String(rule(a, b)) : ''
}
