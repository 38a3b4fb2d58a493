/** The filters from the questionnaire "smart finding", in which users describe the home that they want. */

/** The query parameter of each filter, and the key of the site setting that contains the filter's options. */
export const WISHES: ReadonlyMap<string, string> = new Map([
  // The price has no options, because users choose a range.
  ['type_zj', ''],
  ['type_shi', 'shi'],
  ['type_mj', 'mj'],
  ['around_category', 'around'],
  ['tslp', 'tslp'],
])

/** A price range. `low` and `high` are whole numbers in 万 (10,000 yuan). */
export interface PriceRange {
  low: number
  high: number
}

export const FULL_RANGE: PriceRange = { low: 10, high: 1000 }

export function rangeText({ low, high }: PriceRange) {
  if (low !== high) return `${low}万 ~ ${high}万`
  return `${low === FULL_RANGE.low ? '小于' : low === FULL_RANGE.high ? '大于' : ''}${low}万`
}

/** Converts a price range to a query value in yuan, such as "bt:500000,2000000". */
export function priceCondition({ low, high }: PriceRange) {
  const [from, to] = [low * 10_000, high * 10_000]
  const isOnePrice = low === high
  // If both handles of the slider are at its lower end, search for cheaper homes. At the upper end, search for more
  // expensive ones.
  if (isOnePrice && low === FULL_RANGE.low) return `lt:${from}`
  if (isOnePrice && low === FULL_RANGE.high) return `gt:${from}`
  return `bt:${from},${to}`
}

/** Converts a query value for a price range back to a text: "bt:500000,2000000" becomes "50万 ~ 200万". */
export function conditionText(condition: string) {
  const [low = 0, high = low] = (condition.match(/\d+/g) ?? []).map((yuan) => Number(yuan) / 10_000)
  return rangeText({ low, high })
}
