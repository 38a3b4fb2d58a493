/*
 * Makes four spaces that each suggest the first rows of one list. The rows are read from the
 * context on each call, and `firstOf` cuts them.
 */
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import { isOnOffer, rents, sales } from '../city/listings'
import type { Context, Space } from '../core'

const firstOf = (uid: string, title: string, rows: (context: Context) => { id: number; title: string }[]): Space => ({
  uid,
  title,
  // Filters run before this cut, so rows that are not on offer do not use up the four places.
  items: (context) =>
    rows(context)
      .slice(0, 4)
      .map(({ id, title }) => ({ id, title })),
})

/** The suggestions in the search bar for each kind of list. */
export const suggestions = [
  firstOf('space_sr_1642812126', '新房搜索推荐', (context) => houses.all(context)),
  firstOf('space_sr_1642812157', '小区搜索推荐', (context) => communities.all(context)),
  firstOf('space_sr_1642812198', '二手房搜索推荐', (context) => sales.all(context).filter(isOnOffer)),
  firstOf('space_sr_1642812176', '出租房搜索推荐', (context) => rents.all(context).filter(isOnOffer)),
]
