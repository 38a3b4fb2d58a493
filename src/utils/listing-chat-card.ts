import type { ListingType } from '@/api/records/listing'
import { returnAliasRouter } from '@/router/alias'
import type { FyData } from '@/store'
import { roomText, type Listing } from './listing'
import { markets } from './market'
import { inWords, listingPrice } from './presenters'

/** Returns the card that is sent in a chat about a listing. */
export function listingCard(listing: Listing, market: ListingType): FyData {
  const { noun, detailPage } = markets[market]
  return {
    object_type: market,
    object_id: listing.id,
    title: listing.title,
    thumb: listing.thumb,
    tag: noun,
    desc: roomText(listing),
    price: inWords(listingPrice(listing, market)),
    path: `${returnAliasRouter(detailPage)}?id=${listing.id}`,
  }
}
