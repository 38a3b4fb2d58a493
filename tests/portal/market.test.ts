/*
 * Compares figures that different endpoints give for the same thing: trend against current
 * average, city against regions and projects, monthly totals against the ranked certificates. A
 * change to how one of them is calculated has to keep the others in step. The portal is shared, as
 * the tests do not write.
 */
import { expect, test } from 'vitest'
import { sumOf } from '../../portal/city/prices'
import { monthsAgo } from '../../portal/core'
import type { PriceCountRecord } from '../../src/api/records/counters'
import type { HouseRecord } from '../../src/api/records/house'
import type { HouseNewsRecord } from '../../src/api/records/house-news'
import type { MonthPriceRecord, PresaleFigures } from '../../src/api/records/market'
import { openPortal } from '../support/portal'

const portal = openPortal()
const dataOf = async <Data>(path: string, query: Record<string, string | number>) =>
  (await portal.get<Data>(path, query)).data

test.each(['houses', 'sales'] as const)("a region's %s trend ends with its average and change", async (market) => {
  const counts = await dataOf<PriceCountRecord>('price/count', { region: 1 })
  const months = await dataOf<MonthPriceRecord[]>('price/list', { object_type: market, region: 1, p: 6 })
  // Of six months, slice(4) leaves the last two. A rise from 20000 to 20400, for example, is a
  // ratio of 2, and the comparison allows a difference below 0.05.
  const [before, now] = months.slice(4).map(({ price }) => Number(price))
  expect(now).toBe(counts[`${market}_dj`])
  expect((now! / before! - 1) * 100).toBeCloseTo(Number(counts[`${market}_ratio`]), 1)
})

test("the city's number of deals is the sum of its regions and of its projects", async () => {
  // The first row is the city and the rest are its regions. The large p values keep all rows on
  // one page; a cut list would make the sums too small.
  const [city, ...regions] = await dataOf<MonthPriceRecord[]>('price/list', { p: 1000, date_add: `${monthsAgo(1)}-01` })
  const projects = await dataOf<HouseRecord[]>('houses/list', { p: 100 })
  expect(sumOf(regions, (row) => row.putongzhuzhai_deal_count)).toBe(city?.putongzhuzhai_deal_count)
  expect(sumOf(projects, (row) => row.deal_count)).toBe(city?.putongzhuzhai_deal_count)
})

test("a month's figures are those of its certificates", async () => {
  const month = monthsAgo(1)
  const ranked = await dataOf<HouseNewsRecord[]>('houses/new/presale/rank-month', { month, order: 'zz_ts.desc' })
  const figures = await dataOf<PresaleFigures>('houses/new/presale/stat-month', { month })
  expect(figures.zzts).toBe(sumOf(ranked, (row) => row.zz_ts))
  // Math.max of no rows is -Infinity, so an empty ranking fails here instead of passing unnoticed.
  expect(ranked[0]?.zz_ts).toBe(Math.max(...ranked.map((row) => Number(row.zz_ts))))
})
