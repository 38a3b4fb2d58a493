/** The conditions of smart finding that the filter bar does not contain. */

/** The option set of each query parameter. The price has none, because it is a range. */
export const WISHES: Partial<Record<string, string>> = {
  type_zj: '',
  type_shi: 'shi',
  type_mj: 'mj',
  around_category: 'around',
  tslp: 'tslp',
}

/** In whole 万. */
export interface PriceRange {
  low: number
  high: number
}

export const FULL_RANGE: PriceRange = { low: 10, high: 1000 }

export function rangeText({ low, high }: PriceRange) {
  if (low !== high) return `${low}万 ~ ${high}万`
  return `${low === FULL_RANGE.low ? '小于' : low === FULL_RANGE.high ? '大于' : ''}${low}万`
}

/** Returns the price range as a query value, in yuan. */
export function priceCondition({ low, high }: PriceRange) {
  const [from, to] = [low * 10_000, high * 10_000]
  if (high === FULL_RANGE.low) return `lt:${to}`
  return low === FULL_RANGE.high ? `gt:${from}` : `bt:${from},${to}`
}

/** Returns the price range as a text. */
export function conditionText(condition: string) {
  const [low = 0, high = low] = (condition.match(/\d+/g) ?? []).map((yuan) => Number(yuan) / 10_000)
  return rangeText({ low, high })
}
