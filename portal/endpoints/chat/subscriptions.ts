/*
 * Serves columns and their articles and works out on each request whether the visitor has
 * bookmarked a column. The list, the single column and the visitor's own subscriptions share one
 * card builder, so the mark and the count agree in all three.
 */
import type { ColumnRecord } from '@/api/records/subscription'
import { columnArticles, columns } from '../../city/columns'
import { isBookmarked } from '../../city/marks'
import { get, list, type Context, type Endpoints } from '../../core'

function columnCard(column: ColumnRecord, context: Context) {
  const is_bookmark = isBookmarked(context, 'subscribe_categories', column.id)
  // The visitor's own bookmark is added to the stored count: a stored 12 goes out as 13 to a
  // subscriber and as 12 to others.
  return { ...column, is_bookmark, marked_users_count: Number(column.marked_users_count) + Number(is_bookmark) }
}

/** Columns and their articles. A subscription is stored as a bookmark of the column. */
export const subscriptions: Endpoints = {
  'GET subscribe/cate/list': list(columns, { by: ['key'], view: columnCard }),

  'GET subscribe/cate/my-subscription'(context) {
    context.me()
    const cards = columns.all(context).map((column) => columnCard(column, context))
    return cards.filter(({ is_bookmark }) => is_bookmark)
  },

  'GET subscribe/cate/get'(context) {
    const column = columns.get(context, context.query.cate_id)
    // The request names the column by id but articles refer to its key, so the column has to be
    // loaded first.
    const articles = columnArticles.all(context).filter((article) => article.subscribe_category_key === column.key)
    return { ...columnCard(column, context), articles }
  },

  'GET subscribe/article/list': list(columnArticles, { by: ['subscribe_category_key'] }),
  'GET subscribe/article/get': get(columnArticles),
}
