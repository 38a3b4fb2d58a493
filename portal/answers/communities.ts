import type { CommunityRecord } from '@/api/records/community'
import type { Community } from '../city/communities'
import { isOnOffer, kindOf, markets, type Market } from '../city/listings'
import type { Db } from '../core'
import { placeTitles, titles } from './titles'

/** The fields by which lists of communities can be filtered, besides the location. */
export const COMMUNITY_FILTERS = ['id', 'title', 'dj', 'map'] as const

const listingsIn = (db: Db, market: Market, { id }: Community) =>
  markets[market].all(db).filter((listing) => Number(listing.community_id) === id && isOnOffer(listing))

/** Counts a community's listings on offer, including its shops and offices. */
export const offeredIn = (db: Db, market: Market, community: Community) => listingsIn(db, market, community).length

/** Counts a community's homes on offer. */
export const homesIn = (db: Db, market: Market, community: Community) =>
  listingsIn(db, market, community).filter((listing) => kindOf(listing) === 'dwelling').length

export const communityCard = (community: Community, db: Db): CommunityRecord => ({
  ...community,
  ...placeTitles(community),
  ...titles(community, { cate_type: 'cate_type' }),
  sales_on_count: offeredIn(db, 'sales', community),
  rents_on_count: offeredIn(db, 'rents', community),
})
