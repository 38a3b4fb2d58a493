/*
 * Picks the content of the discover page by hand: each space lists ids, and the rows behind them
 * are read when its `items` is called. The order of the ids is the order on the page.
 */
import { newsCard } from '../answers/content'
import { personOf } from '../answers/people'
import { cases } from '../city/cases'
import { houseNews } from '../city/house-news'
import { news } from '../city/news'
import { usersOf } from '../city/users'
import type { Space } from '../core'

/** The spaces of the discover page. */
export const discover: Space[] = [
  {
    uid: 'space_kan_1649301242',
    title: '楼市热榜',
    items: (db) => [cases.news.richText, 7, 12].map((id) => newsCard(news.get(db, id))),
  },
  {
    uid: 'space_kan_1649301267',
    title: '编辑推荐',
    // Pairs by position: article 8 gets the first adviser, article 11 the second.
    items: (db) =>
      [8, 11, 15, 22].map((id, index) => ({
        ...newsCard(news.get(db, id)),
        user: personOf(db, usersOf(db, 'adviser')[index]?.id),
      })),
  },
  {
    uid: 'space_kan_1649304329',
    title: '楼盘热点',
    items: (db) =>
      [cases.houseNews.withPictures, 2, cases.houseNews.certificate].map((id) => {
        const { title, category } = houseNews.get(db, id)
        // Only news about a presale certificate gets the prefix; other titles stay unchanged.
        return { id, category, title: category === 'yushouzheng' ? `春风里取得预售许可：${title}` : title }
      }),
  },
]
