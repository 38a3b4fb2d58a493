import type { Params, SettingValue } from '@/api'
import type { ShareUserData } from '@/api/records/user'
import type { Location, Query, RouteName } from '@/runtime'
import type { Listing } from '@/utils/listing'
import type { Market } from '@/utils/market'
import { commercialListOf } from '../list-kinds'

/** The filter for the recommended listings, and the page with more of them. */
interface Scope {
  filter: Params
  moreUrl: Location
}

/**
 * Recommends the listings of the sharer, or of the broker or agency in the page's query. Returns undefined without
 * either.
 */
export function personalScope(list: RouteName, query: Query, sharer?: ShareUserData): Scope | undefined {
  const ofUser = (user_id: string | number): Scope => ({
    filter: { user_id },
    moreUrl: { name: list, query: { user_id } },
  })
  const ofAgency = (id: string | number): Scope => ({
    filter: { company_id: id },
    moreUrl: { name: 'shopCompanyDetail', query: { id } },
  })

  if (sharer?.account_type_key === 'agent') {
    return { ...ofUser(sharer.id), moreUrl: { name: 'shopBrokerDetail', query: { id: sharer.id } } }
  }
  if (sharer) return sharer.account_type_key === 'agency' ? ofAgency(sharer.id) : ofUser(sharer.id)
  if (query.user_id) return ofUser(query.user_id)
  return query.company_id ? ofAgency(query.company_id) : undefined
}

/**
 * Recommends listings by the site's rule. For commercial property, `moreUrl` is the list of its category, because the
 * list of homes does not contain it.
 */
export function siteScope(market: Market, listing: Listing, rule?: SettingValue): Scope {
  const filters: Record<string, Params | undefined> = {
    self: { user_id: listing.user_id },
    region: { region: `lk:${listing.region ?? ''}` },
    cate: { cate_type: `lk:${listing.cate_type ?? ''}` },
  }
  return { filter: filters[String(rule)] ?? {}, moreUrl: { name: commercialListOf(listing) ?? market.listPage } }
}
