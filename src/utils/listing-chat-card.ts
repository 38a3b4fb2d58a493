import { api } from '@/api'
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

const loaders = { sales: api.getSaleDetail, rents: api.getRentDetail }

/** Updates a listing's card, because the price may have changed since the listing's page was loaded. Never rejects. */
export async function updateCard(card: FyData) {
  const { object_type: market, object_id: id } = card
  if (market !== 'sales' && market !== 'rents') return
  const response = await loaders[market]({ id }).catch(() => undefined)
  // The response may lack the listing.
  if (response?.data?.title) Object.assign(card, listingCard(response.data, market))
}
