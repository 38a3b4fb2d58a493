/*
 * Builds monthly price rows by going through the recorded months and, within each month, through
 * the requested places. Rows without a price are dropped before the cut to the latest ones, so
 * gaps do not use up the requested number.
 */
import type { MonthPriceRecord } from '@/api/records/market'
import { houses } from '../../city/houses'
import { dealsOf, inRegion, priceBack, RECORDED_MONTHS, type PriceMarket } from '../../city/prices'
import { monthsAgo, times, type Db, type Endpoints } from '../../core'
import { placeOf, quarters, type Place } from '../../settings/places'

/**
 * Without a place, the row is for the whole city, and region and region_title stay undefined.
 */
function monthRow(db: Db, market: PriceMarket, place: Place | undefined, back: number): MonthPriceRecord {
  const [year = 0, month = 0] = monthsAgo(back).split('-').map(Number)
  // Deals are derived from the projects, so for the "sales" market an empty list goes in.
  const deals = dealsOf(market === 'houses' ? inRegion(houses.all(db), place?.key) : [], back)
  return {
    year,
    month,
    price: priceBack(db, market, place?.key, back),
    region: place?.key,
    region_title: place?.title,
    putongzhuzhai_deal_count: deals.deal_count,
    putongzhuzhai_deal_dj: deals.deal_dj,
    putongzhuzhai_deal_mj: deals.deal_mj,
  }
}

/** Returns the latest `p` rows, oldest first: of a region, of the city ("nl:"), or of the city and all its quarters. */
export const monthPrices: Endpoints = {
  'GET price/list'(context) {
    const { object_type, region, date_add, p } = context.query
    const places = region ? [placeOf(region)] : [undefined, ...quarters]
    // The months must run from the oldest to the newest, because slice takes the latest rows from
    // the end. It counts rows, not months: with the city and its quarters together, 12 rows cover
    // fewer than 12 months. A date_add such as "2024-03-01" keeps only the month "2024-03".
    return times(RECORDED_MONTHS, (number) => RECORDED_MONTHS - number)
      .filter((back) => !date_add || date_add.startsWith(monthsAgo(back)))
      .flatMap((back) =>
        places.map((place) => monthRow(context, object_type === 'sales' ? 'sales' : 'houses', place, back)),
      )
      .filter(({ price }) => price)
      .slice(-(Number(p) || 12))
  },
}
