import type { SearchCountRecord, ShortLinkRecord } from '@/api/records/search'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { isOnOffer, rents, sales } from '../../city/listings'
import { news } from '../../city/news'
import { refuse, select, type Endpoints } from '../../core'

const shortLinks = (origin: string): Record<string, ShortLinkRecord> => ({
  address: { type: 1, url: `${origin}/pictures/panorama/1.html` },
  path: { type: 1, url: '/sale/detail?id=1' },
  wechat: { type: 2, url: '/house/list', wechat_url_link: `${origin}/pictures/panorama/3.html` },
  nowhere: { type: 1, url: 'javascript:alert(1)' },
})

/** What a search finds besides the lists themselves, and where short links lead. */
export const search: Endpoints = {
  'GET search/count-with-title': (context): SearchCountRecord => ({
    house_count: select(context, houses.all(context)).length,
    sale_count: select(context, sales.all(context).filter(isOnOffer)).length,
    rent_count: select(context, rents.all(context).filter(isOnOffer)).length,
    community_count: select(context, communities.all(context)).length,
    news_count: select(context, news.all(context)).length,
  }),
  'GET get-short-link': ({ url, query }) =>
    shortLinks(url.origin)[query.short_id ?? ''] ?? refuse('链接不存在或已失效'),
}
