/** Calculations and texts for the page with home prices. */
import type { Numeric } from '@/api'
import type { MonthPriceRecord, RegionPriceRecord } from '@/api/records/market'
import { formatTime, phrase } from '@/utils'
import { exact } from '@/utils/money'
import { lastMonthEnd } from '../market/market'

/** The region key for the whole city. */
export const WHOLE_CITY = 'nl:'

/** The number of regions in a folded list. */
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

/** Sorts the regions by price change. `percentage` is the width of their bar: the price relative to the highest one. */
export function rankRegions(regions: readonly RegionPriceRecord[], reversed: boolean) {
  const ranked = highestFirst(regions, 'ratio')
  const highest = Math.max(...regions.map(({ price_dj }) => Number(price_dj) || 0))
  if (reversed) ranked.reverse()
  return ranked.map((region) => {
    return { ...region, percentage: `${((Number(region.price_dj) || 0) / (highest || 1)) * 100}%` }
  })
}

/** Returns the change in percent, rounded up to two decimals; undefined if only the earlier month has no deals. */
export function contrastRatio(now: number, before: number): number | undefined {
  if (!before) return now ? undefined : 0
  return Math.ceil(exact(((now - before) / before) * 10_000)) / 100 || 0
}

/** Returns the labels for a month ("2024-03") and for the same month a year earlier. */
export function contrastLabels(chosen: string, today = new Date()) {
  const [year, month] = chosen.split('-')
  const isThisYear = Number(year) === today.getFullYear()
  return isThisYear
    ? { now: phrase`今年${month}月`, before: phrase`去年${month}月` }
    : { now: phrase`${year}年${month}月`, before: phrase`${Number(year) - 1}年${month}月` }
}
