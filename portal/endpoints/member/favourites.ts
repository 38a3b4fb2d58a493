/*
 * Turns a member's bookmarks of one type into the cards of the bookmarked records. A bookmark
 * holds only a type and an id, so CARDS chooses the table and the card function by type, and the
 * handler adds the time of the bookmark.
 */
import { communityCard } from '../../answers/communities'
import { newsCard } from '../../answers/content'
import { houseCard } from '../../answers/houses'
import { listingCard } from '../../answers/listings'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { markets, type Market } from '../../city/listings'
import { bookmarks } from '../../city/marks'
import { news } from '../../city/news'
import { person, users } from '../../city/users'
import { mine, paged, type Context, type Endpoints, type Row, type Table } from '../../core'

type CardOf = (context: Context, id: number) => object | undefined

/**
 * Ties a table to its card function and hides the row type, so that tables with different rows fit
 * into CARDS.
 */
const cardIn =
  <T extends Row>(table: Table<T>, card: (row: T, context: Context) => object): CardOf =>
  (context, id) => {
    const row = table.find(context, id)
    return row && card(row, context)
  }

/**
 * The function listingCard needs the market as its first argument, so it cannot be passed directly
 * as the others are.
 */
const listing = (market: Market) => cardIn(markets[market], (row, context) => listingCard(market, row, context))

/** Functions that return the card of a bookmarked record, by type. They return undefined if it has been deleted. */
const CARDS: Partial<Record<string, CardOf>> = {
  houses: cardIn(houses, houseCard),
  sales: listing('sales'),
  rents: listing('rents'),
  communities: cardIn(communities, communityCard),
  news: cardIn(news, newsCard),
  users: cardIn(users, person),
}

export const favourites: Endpoints = {
  /** Returns the bookmarked records, each with the time of its bookmark. */
  'GET admin/bookmark/list'(context) {
    const { type = '' } = context.query
    const cards = bookmarks
      .all(context)
      .filter((mark) => mine(mark, context) && mark.object_type === type)
      .flatMap(({ object_id, created_at }) => {
        // A type without an entry in CARDS gives no card, so the result is an empty list, not an
        // error.
        const card = CARDS[type]?.(context, object_id)
        // The bookmark's created_at comes last and replaces that of the card. The empty array
        // makes flatMap drop the bookmark.
        return card ? { ...card, created_at } : []
      })
    // Paging comes after the deleted records are dropped, so they leave no gaps in a page.
    return paged(context, cards)
  },
}
