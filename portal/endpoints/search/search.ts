import type { RankRecord } from '@/api/records/site'
import { communities } from '../../city/communities'
import { houses, type House } from '../../city/houses'
import { isOnOffer, rents, sales } from '../../city/listings'
import { news } from '../../city/news'
import { commentsOn } from '../../city/talk'
import { select, type Context, type Endpoints } from '../../core'

/** The boards, each with what it ranks the projects by. */
const rankings: [title: string, score: (house: House, context: Context) => number][] = [
  ['本月人气楼盘榜', (house) => -(house.rank_data?.[0]?.sort ?? house.id)],
  ['热搜楼盘榜', (house) => house.clicks ?? 0],
  ['热评楼盘榜', (house, context) => commentsOn(context, 'houses', house.id).length],
]

const rankList = (context: Context): RankRecord[] =>
  rankings.map(([title, score], index) => ({
    id: index + 1,
    title,
    rank_data: houses
      .all(context)
      .toSorted((a, b) => score(b, context) - score(a, context))
      .slice(0, 10)
      .map(({ id, title }) => ({ object: { id, title } })),
  }))

/** What a search finds besides the lists themselves. */
export const search: Endpoints = {
  'GET rank/list': rankList,
  'GET search/count-with-title': (context) => ({
    house_count: select(context, houses.all(context)).length,
    sale_count: select(context, sales.all(context).filter(isOnOffer)).length,
    rent_count: select(context, rents.all(context).filter(isOnOffer)).length,
    community_count: select(context, communities.all(context)).length,
    news_count: select(context, news.all(context)).length,
  }),
}
