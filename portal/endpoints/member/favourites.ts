import { houseCard } from '../../answers/houses'
import { listingCard } from '../../answers/listings'
import { houses } from '../../city/houses'
import { markets, type Market } from '../../city/listings'
import { bookmarks } from '../../city/marks'
import { mine, paged, type Context, type Endpoints } from '../../core'

type CardOf = (context: Context, id: number) => { title: string } | undefined

const listing =
  (market: Market): CardOf =>
  (context, id) => {
    const row = markets[market].find(context, id)
    return row && listingCard(market, row, context)
  }

/** By the type of a bookmark, the card of its record; nothing when that is gone. */
const CARDS: Partial<Record<string, CardOf>> = {
  houses(context, id) {
    const house = houses.find(context, id)
    return house && houseCard(house, context)
  },
  sales: listing('sales'),
  rents: listing('rents'),
}

export const favourites: Endpoints = {
  /** The marked records themselves, each with the time of its mark. */
  'GET admin/bookmark/list'(context) {
    const { type = '', ...query } = context.query
    const cards = bookmarks
      .all(context)
      .filter((mark) => mine(mark, context) && mark.object_type === type)
      .flatMap(({ object_id, created_at }) => {
        const card = CARDS[type]?.(context, object_id)
        return card ? { ...card, created_at } : []
      })
    return paged({ ...context, query }, cards)
  },
}
