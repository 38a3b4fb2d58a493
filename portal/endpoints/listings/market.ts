/*
 * Answers the searches and detail pages for resale homes, rentals and communities. Resale and
 * rental routes share two builders that differ only in the market's name, which selects both the
 * table and the card. Lists show only what is on offer, while a detail page also opens for
 * listings that no longer are, and for drafts if the owner asks. A community's page is put
 * together from its agents, its sold listings and some invented older deals.
 */
import type { CommunityRecord } from '@/api/records/community'
import type { SaleStatRecord } from '@/api/records/listing'
import { COMMUNITY_FILTERS, communityCard, offeredIn } from '../../answers/communities'
import { LISTING_FILTERS, listingCard, listingPage, saleCard } from '../../answers/listings'
import { personOf } from '../../answers/people'
import { shopCard } from '../../answers/shops'
import { byPlace } from '../../answers/titles'
import { cases } from '../../city/cases'
import { communities, type Community } from '../../city/communities'
import { isOnOffer, kindOf, markets, sales, type Market } from '../../city/listings'
import { isBookmarked } from '../../city/marks'
import { inTurn } from '../../city/sketching'
import { users } from '../../city/users'
import { compare, daysAgo, get, list, times, type Context, type Endpoints, type Sent } from '../../core'
import { placements, ranked } from '../../office/placements'

/**
 * Builds the list route for one market. `fields` adds values that are not stored in this form, so
 * that a query or the default order can use them: topped listings come first, then the most
 * recently refreshed.
 */
const listingList = (name: Market) =>
  list(markets[name], {
    where: isOnOffer,
    by: LISTING_FILTERS,
    search: ['title', 'community_title', 'address'],
    fields: {
      ...byPlace,
      // Gives the owner's id along with the agency's, so a listing can be found under either; the
      // second is undefined if the user is gone or has no agency.
      company_id: ({ user_id }, context) => [user_id, users.find(context, user_id)?.agency_id],
      // The place at the top lasts until `date_top`. While it runs, the value is `topped_at`, or 1
      // if that is not set; afterwards it is 0 and the listing sorts with the others.
      topped: ({ date_top, topped_at = 1 }) => (date_top && compare(date_top, daysAgo(0)) > 0 ? topped_at : 0),
    },
    order: 'topped.desc,date_refresh.desc',
    view: (listing, context) => listingCard(name, listing, context),
  })

const listingDetail = (name: Market) =>
  get(markets[name], {
    // Only its owner can see a draft.
    where: ({ is_draft, user_id }, { user }) => !is_draft || user_id === user?.id,
    view: (listing, context) => listingPage(name, listing, context),
  })

function saleStat(context: Context): SaleStatRecord {
  const homes = sales.all(context).filter((listing) => kindOf(listing) === 'dwelling')
  const offered = homes.filter(isOnOffer)
  // Listings without a usable price are left out of the average but not of `valid_count`: 20000, 0
  // and 30000 give an average of 25000 and a count of 3. Sales of the last 30 days are counted
  // among all dwellings, as a sold one need not be on offer.
  const prices = offered.map(({ dj }) => Number(dj)).filter(Boolean)
  return {
    dj: Math.round(prices.reduce((sum, price) => sum + price, 0) / prices.length),
    valid_count: offered.length,
    deal_month: homes.filter(({ date_deal }) => date_deal && compare(date_deal, daysAgo(30)) > 0).length,
  }
}

/**
 * How many older deals these communities get; the others get one.
 */
const EARLIER_DEALS: Record<number, number> = { [cases.community.rising]: 4, [cases.community.bare]: 3 }

/** Returns the listings that were sold in a community, and some made-up older deals. */
function dealsIn({ id, title, dj: today, houses_type = [] }: Community, context: Context) {
  const sold = sales.all(context).filter((listing) => Number(listing.community_id) === id && listing.date_deal)
  // The count is 0 for a community without house types, as there would be no layout or area to
  // build a deal from.
  const earlier = times(houses_type.length && (EARLIER_DEALS[id] ?? 1), (number) => {
    const { shi_title, ting_title, mj } = inTurn(houses_type, number)
    // Each step into the past lowers the price by 260 per square metre, from 15000 if the
    // community has none. With 20000 today, the first deal has 19740; for 89 square metres that is
    // 1756860, or 176 in units of ten thousand. It is dated 47 days back, the next one 94.
    const dj = (Number(today) || 15000) - number * 260
    const zj = Math.round((dj * Number(mj)) / 10_000)
    return {
      id: -number,
      title: `${title} ${shi_title}${ting_title}`,
      cx_title: '南北',
      mj,
      dj,
      zj,
      date_deal: daysAgo(number * 47),
    }
  })
  // Real sales come first, so the invented ones only extend the list.
  return [...sold.map((listing) => saleCard(listing, context)), ...earlier]
}

/**
 * Agents are the users named in `agent_ids`, put in order by `ranked` with the placements bought
 * for this community.
 */
const communityPage = (community: Community, context: Context): Sent<CommunityRecord> => ({
  ...communityCard(community, context),
  user: personOf(context, community.user_id),
  agents: ranked(
    users.all(context).filter(({ id }) => community.agent_ids.includes(id)),
    placements.all(context).filter(({ community_id }) => community_id === community.id),
  ).map((broker) => shopCard(broker, context)),
  sales: dealsIn(community, context),
  is_bookmark: isBookmarked(context, 'communities', community.id),
})

/** Resale and rental listings, and communities. */
export const market: Endpoints = {
  'GET sale/list': listingList('sales'),
  'GET sale/get': listingDetail('sales'),
  'GET sale/stat': saleStat,
  'GET rent/list': listingList('rents'),
  'GET rent/get': listingDetail('rents'),
  'GET community/list': list(communities, {
    by: COMMUNITY_FILTERS,
    search: ['title', 'title_alias', 'address'],
    fields: {
      ...byPlace,
      // Counted when asked for, so a query can filter or sort communities by what they have on
      // offer.
      sales_on_count: (community, context) => offeredIn(context, 'sales', community),
      rents_on_count: (community, context) => offeredIn(context, 'rents', community),
    },
    view: communityCard,
  }),
  'GET community/get': get(communities, { view: communityPage }),
}
