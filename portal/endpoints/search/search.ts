/*
 * Counts the matches of a title search in five tables and resolves short links. Both endpoints
 * only read: the counts come from `select` over the current rows, and the links from a small fixed
 * table.
 */
import type { SearchCountRecord, ShortLinkRecord } from '@/api/records/search'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { isOnOffer, rents, sales } from '../../city/listings'
import { news } from '../../city/news'
import { refuse, select, type Endpoints } from '../../core'

/**
 * The table is built for each request, because some targets need the origin of the current
 * address. The `path` entry stays relative.
 */
const shortLinks = (origin: string): Record<string, ShortLinkRecord> => ({
  address: { type: 1, url: `${origin}/pictures/panorama/1.html` },
  path: { type: 1, url: '/sale/detail?id=1' },
  wechat: { type: 2, url: '/house/list', wechat_url_link: `${origin}/pictures/panorama/3.html` },
  nowhere: { type: 1, url: 'javascript:alert(1)' },
})

/** The number of search results by type, and the targets of short links. */
export const search: Endpoints = {
  'GET search/count-with-title'(context): SearchCountRecord {
    // Asks only for an optional title, so one function fits all five tables. Listings that aren't
    // on offer are filtered out before they get here.
    const count = (rows: { title?: string }[]) => select(context, rows, { by: ['title'] }).length
    return {
      house_count: count(houses.all(context)),
      sale_count: count(sales.all(context).filter(isOnOffer)),
      rent_count: count(rents.all(context).filter(isOnOffer)),
      community_count: count(communities.all(context)),
      news_count: count(news.all(context)),
    }
  },
  'GET get-short-link': ({ url, query }) =>
    shortLinks(url.origin)[query.short_id ?? ''] ?? refuse('链接不存在或已失效'),
}
