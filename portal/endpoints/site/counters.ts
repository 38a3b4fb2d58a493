/*
 * Computes the city's figures anew on each request from the stored projects, listings and group
 * offers, so they follow changes to those records. The price figures start from one set of
 * dwellings in the requested region, which is narrowed once to those on offer and once to recent
 * deals. The page figures mix live counts with fixed daily numbers, and the last route counts
 * projects by the option keys of their lottery state.
 */
import type { IndexPageRecord, PriceCountRecord } from '@/api/records/counters'
import { houses } from '../../city/houses'
import { isOnOffer, kindOf, sales } from '../../city/listings'
import { groupbuys, hasEnded } from '../../city/offers'
import { changesIn, meanPrice } from '../../city/prices'
import { compare, daysAgo, select, type Context, type Endpoints } from '../../core'
import { optionsOf } from '../../settings/categories'
import { byRegion } from '../../settings/places'

/** The number of views from which a project counts as popular. */
const HOT = 15_000

/** Fixed changes, because the demo has no history of its deals. */
const changes = { sales_deal_ratio: 0, sales_price_deal_ratio: 0.8 }

/**
 * The region reaches the result in two ways: as a filter on the records behind the mean prices,
 * and directly as an argument of `changesIn` for the ratios.
 */
function priceCount(context: Context): PriceCountRecord {
  const homes = select(context, sales.all(context), { fields: byRegion }).filter((home) => kindOf(home) === 'dwelling')
  // Homes without a deal date drop out before `compare` runs. These come from `homes` before the
  // `isOnOffer` filter, so a sold home counts here whether or not it is still offered.
  const sold = homes.filter(({ date_deal }) => date_deal && compare(date_deal, daysAgo(30)) > 0)
  const [fresh, resale] = [changesIn('houses', context.query.region), changesIn('sales', context.query.region)]
  const today = new Date()
  return {
    year: today.getFullYear(),
    month: today.getMonth() + 1,
    houses_dj: meanPrice(select(context, houses.all(context), { fields: byRegion })),
    sales_dj: meanPrice(homes.filter(isOnOffer)),
    sales_deal: sold.length,
    sales_price_deal: meanPrice(sold),
    houses_ratio: fresh.month,
    houses_ratio_qn: fresh.year,
    sales_ratio: resale.month,
    sales_ratio_qn: resale.year,
    ...changes,
  }
}

function indexPage(context: Context): IndexPageRecord {
  // One list serves three counts. The limit of `HOT` is inclusive: 15,000 clicks count as popular,
  // 14,999 do not.
  const all = houses.all(context)
  return {
    home_menu_stats: {
      mobile_house_all: all.length,
      mobile_hot_house: all.filter(({ clicks }) => Number(clicks) >= HOT).length,
      mobile_hot_house_day: 120,
      mobile_house_latest: all.filter(({ created_at }) => compare(created_at, daysAgo(90)) > 0).length,
      mobile_house_latest_day: 5,
      mobile_house_special: groupbuys.all(context).filter((offer) => !hasEnded(offer)).length,
    },
  }
}

/** Statistics of the city. */
export const counters: Endpoints = {
  'GET price/count': priceCount,
  'GET index/page-data': indexPage,
  'GET plugin/house-lottery/state-count': (context) =>
    Object.fromEntries(
      optionsOf('house_lottery').map(({ key }) => [
        key,
        houses.all(context).filter((house) => house.house_lottery_state === key).length,
      ]),
    ),
}
