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

/**
 * Resolves to a new version of a listing's card, because the price may have changed since the listing's page was loaded.
 * Resolves to the old card if the listing cannot be loaded, and for other cards.
 */
export async function currentCard(card: FyData): Promise<FyData> {
  const { object_type: market, object_id: id } = card
  if (market !== 'sales' && market !== 'rents') return card
  // Keep the request if the user leaves the chat, because the card is sent nevertheless.
  const listing = await loaders[market]({ id }, { keep: true }).catch(() => undefined)
  return listing ? listingCard(listing.data, market) : card
}
