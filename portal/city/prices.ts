/** The city's prices and deals. They are calculated from its projects and listings, so that they match. */
import type { RegionPriceRecord } from '@/api/records/market'
import { random, type Db } from '../core'
import { districtOf, placeOf, quarters } from '../settings/places'
import { houses, type House } from './houses'
import { isOnOffer, kindOf, sales } from './listings'

export type PriceMarket = 'houses' | 'sales'

/** The number of months with recorded prices. */
export const RECORDED_MONTHS = 18

export const sumOf = <Row>(rows: readonly Row[], read: (row: Row) => unknown) =>
  rows.reduce((sum, row) => sum + (Number(read(row)) || 0), 0)

/** Returns the mean unit price of the rows. 0 and 1 mean that a row has no price. */
export function meanPrice(rows: readonly { dj?: unknown }[]) {
  const priced = rows.filter(({ dj }) => Number(dj) > 1)
  return priced.length && Math.round(sumOf(priced, ({ dj }) => dj) / priced.length)
}

/** Returns the rows of a district or quarter, or all rows without a key. */
export const inRegion = <Row extends { region?: unknown }>(rows: readonly Row[], key?: string) =>
  rows.filter(({ region }) => !key || String(region) === key || districtOf(region)?.key === key)

const onOffer = (db: Db, market: PriceMarket): { region?: unknown; dj?: unknown }[] =>
  market === 'houses' ? houses.all(db) : sales.all(db).filter((home) => kindOf(home) === 'dwelling' && isOnOffer(home))

const CITY_CHANGES = { houses: { month: 3, year: 6.4 }, sales: { month: -2.5, year: -1.2 } }

/**
 * Returns the price changes since last month and last year, in percent. The fourth district, and the fourth quarter of
 * each district, have no monthly change.
 */
export function changesIn(market: PriceMarket, region?: string) {
  const place = placeOf(region)
  const city = CITY_CHANGES[market]
  if (!place) return city
  const dice = random(`changes of ${market} in ${place.id}`)
  const near = (percent: number) => (percent * 10 + dice.int(-42, 30)) / 10
  return { month: place.id % 100 === 4 ? 0 : near(city.month), year: near(city.year) }
}

/** Returns the average price `back` months ago, calculated from today's price and the changes. */
export function priceBack(db: Db, market: PriceMarket, region: string | undefined, back: number) {
  const now = meanPrice(inRegion(onOffer(db, market), region))
  const changes = changesIn(market, region)
  const [month, year] = [1 + changes.month / 100, 1 + changes.year / 100]
  return back ? Math.round(now / month / (year / month) ** ((back - 1) / 11)) : now
}

/** Returns the deals of these projects `back` months ago. */
export function dealsOf(projects: readonly House[], back: number) {
  const deals = projects.map(({ id, dj }) => {
    const dice = random(`deals of house ${id} in ${back}`)
    const count = Number(dj) > 1 ? dice.int(2, 30 + (back % 5) * 5) : 0
    return { count, mj: count * dice.int(88, 132), dj: (Number(dj) * dice.int(96, 100)) / 100 }
  })
  const deal_mj = sumOf(deals, ({ mj }) => mj)
  const deal_dj = deal_mj && Math.round(sumOf(deals, ({ mj, dj }) => mj * dj) / deal_mj)
  return { deal_count: sumOf(deals, ({ count }) => count), deal_mj, deal_dj }
}

export function regionPrices(db: Db, market: PriceMarket): RegionPriceRecord[] {
  const all = onOffer(db, market)
  return quarters.map(({ id, key, title }) => {
    const rows = inRegion(all, key)
    return { id, title, count: rows.length, price_dj: meanPrice(rows), ratio: changesIn(market, key).month }
  })
}
