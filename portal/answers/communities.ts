import type { CommunityRecord } from '@/api/records/community'
import type { Community } from '../city/communities'
import { isOnOffer, kindOf, markets, type Market } from '../city/listings'
import type { Db } from '../core'
import { placeTitles, titles } from './titles'

/** The fields by which lists of communities can be filtered, besides the location. */
export const COMMUNITY_FILTERS = ['id', 'title', 'dj', 'map'] as const

/** Counts a community's homes on offer. Its shops and offices have lists of their own. */
export const offeredIn = (db: Db, market: Market, { id }: Community) =>
  markets[market]
    .all(db)
    .filter((listing) => Number(listing.community_id) === id && isOnOffer(listing) && kindOf(listing) === 'dwelling')
    .length

export const communityCard = (community: Community, db: Db): CommunityRecord => ({
  ...community,
  ...placeTitles(community),
  ...titles(community, { cate_type: 'cate_type' }),
  sales_on_count: offeredIn(db, 'sales', community),
  rents_on_count: offeredIn(db, 'rents', community),
})
