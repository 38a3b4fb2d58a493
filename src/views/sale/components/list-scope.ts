import type { Params } from '@/api'
import type { Query } from '@/runtime'
import { urlSetOf } from '@/utils/market'

/** Whose listings a list can be narrowed to, and what each is called. The last wins. */
const owners = { user_id: '经纪人', company_id: '经纪公司', community_id: '小区' }

const scopeKeys = (values: Params) => (Object.keys(owners) as (keyof typeof owners)[]).filter((key) => values[key])

/** Whether a query names a category or an owner; commercial listings are then not kept out. */
export const isNarrowed = (values: Params) => !!values.cate_type || scopeKeys(values).length > 0

/** What a page's query says about whose listings it shows. */
export function scopeOf(query: Query) {
  const keys = scopeKeys(query)
  const last = keys.at(-1)
  return {
    params: Object.fromEntries(keys.map((key) => [key, query[key]])),
    owner: last && owners[last],
    urlSet: urlSetOf(query),
  }
}
