/** The arithmetic and the wording of the price centre. */
import type { Numeric } from '@/api'
import type { MonthPriceRecord, RegionPriceRecord } from '@/api/records/market'
import { formatTime, phrase } from '@/utils'
import { exact } from '@/utils/money'
import { lastMonthEnd } from '../market/market'

/** The key of the region that is the whole city. */
export const WHOLE_CITY = 'nl:'

/** How many regions show while a list of them is folded. */
export const FOLDED_ROWS = 10

export const lastMonth = (today = new Date()) => formatTime(lastMonthEnd(today), 'y-m')

export const yearBefore = (month: string) => `${Number(month.slice(0, 4)) - 1}${month.slice(4)}`

export const toneOf = (change: unknown) => (Number(change) > 0 ? 'rise' : Number(change) < 0 ? 'fall' : undefined)

export const changeText = (change?: Numeric) =>
  ({ rise: `${change}%↑`, fall: `${change}%↓`, level: '持平-' })[toneOf(change) ?? 'level']

export const trendOf = (months: MonthPriceRecord[], field: 'price' | 'putongzhuzhai_deal_count') => ({
  categories: months.map(({ year, month }) => phrase`${year}-${month}`),
  data: months.map((row) => row[field] ?? 0),
})

export const highestFirst = <Row>(rows: readonly Row[], field: keyof Row) =>
  [...rows].sort((a, b) => (Number(b[field]) || 0) - (Number(a[field]) || 0))

/** The regions by their change, each with the width of its bar: its price against the highest. */
export function rankRegions(regions: readonly RegionPriceRecord[], reversed: boolean) {
  const ranked = highestFirst(regions, 'ratio')
  const highest = Math.max(...regions.map(({ price_dj }) => Number(price_dj) || 0))
  if (reversed) ranked.reverse()
  return ranked.map((region) => {
    return { ...region, percentage: `${((Number(region.price_dj) || 0) / (highest || 1)) * 100}%` }
  })
}

/** The change in percent, raised to the next hundredth. Against a month without deals there is none. */
export function contrastRatio(now: number, before: number): number | undefined {
  if (!before) return now ? undefined : 0
  return Math.ceil(exact(((now - before) / before) * 10_000)) / 100 || 0
}

/** What a month ("2024-03") and the same one a year earlier are called. */
export function contrastLabels(chosen: string, today = new Date()) {
  const [year, month] = chosen.split('-')
  const isThisYear = Number(year) === today.getFullYear()
  return isThisYear
    ? { now: phrase`今年${month}月`, before: phrase`去年${month}月` }
    : { now: phrase`${year}年${month}月`, before: phrase`${Number(year) - 1}年${month}月` }
}
