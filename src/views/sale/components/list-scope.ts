import type { Params } from '@/api'
import type { Query } from '@/runtime'
import { urlSetOf } from '@/utils/market'

/** The query fields that limit a list to one owner or community, with their names for the title. The last one wins. */
const owners = { user_id: '经纪人', company_id: '经纪公司', community_id: '小区' }

const scopeKeys = (values: Params) => (Object.keys(owners) as (keyof typeof owners)[]).filter((key) => values[key])

/** Whether a query contains a category or an owner. If so, commercial listings are not excluded. */
export const isNarrowed = (values: Params) => !!values.cate_type || scopeKeys(values).length > 0

/** Reads from a page's query whose listings it shows. */
export function scopeOf(query: Query) {
  const keys = scopeKeys(query)
  const last = keys.at(-1)
  return {
    params: Object.fromEntries(keys.map((key) => [key, query[key]])),
    owner: last && owners[last],
    urlSet: urlSetOf(query),
  }
}
