/** The two markets for listings: sales and rentals. The route of a page determines the page's market. */
import { api, type ListLoader } from '@/api'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import { isOn } from '@/api/switches'
import type { IconName } from '@/icons'
import { usePage, type Query, type QueryInput, type RouteName } from '@/runtime'
import { useGlobalStore } from '@/store'

/**
 * The texts, routes and API functions of a market. Only add values that several files need. If a single file needs a
 * value, write `ofMarket({ sales: …, rents: … })` in that file.
 */
export interface Market {
  object_type: ListingType
  /** The word for the market in the names of paths and forms: "sale" in "saleentrust", "rent" in "brokerrent". */
  key: 'sale' | 'rent'
  /** The name for a listing of this market in titles, hints and tags, such as "二手房" (resale home). */
  noun: string
  /** The word and the stamp icon for a listing that has been sold or rented out, such as "已售" (sold). */
  dealt: { word: string; icon: IconName }
  /** The page with the public list of listings. */
  listPage: RouteName
  /** The page with the user's own listings. */
  ownListPage: RouteName
  detailPage: RouteName
  /** The page on which the user selects what kind of listing to publish. */
  chooserPage: RouteName
  /** The page with the form to publish or edit a listing. */
  formPage: RouteName
  getList: ListLoader<ListingRecord>
  /** Refreshes one of the user's own listings, so that it looks new again. */
  refresh: typeof api.postMainSaleListRefresh
  /** Pins one of the user's own listings to the top of the list. */
  top: typeof api.postMainSaleListTop
  /** Marks one of the user's own listings as sold or rented out. */
  deal: typeof api.updateSaleListDeal
  /** Withdraws one of the user's own listings, or publishes a withdrawn one again. */
  shelve: typeof api.postMainSaleListValid
}

export const markets: Record<ListingType, Market> = {
  sales: {
    object_type: 'sales',
    key: 'sale',
    noun: '二手房',
    dealt: { word: '已售', icon: 'iconcifangyishou' },
    listPage: 'saleList',
    ownListPage: 'mainSaleList',
    detailPage: 'saleDetail',
    chooserPage: 'mainSaleAdd',
    formPage: 'mainSaleShow',
    getList: api.getSaleList,
    refresh: api.postMainSaleListRefresh,
    top: api.postMainSaleListTop,
    deal: api.updateSaleListDeal,
    shelve: api.postMainSaleListValid,
  },
  rents: {
    object_type: 'rents',
    key: 'rent',
    noun: '出租',
    dealt: { word: '已租', icon: 'iconcifangyizu' },
    listPage: 'rentList',
    ownListPage: 'mainRentList',
    detailPage: 'rentDetail',
    chooserPage: 'mainRentAdd',
    formPage: 'mainRentShow',
    getList: api.getRentList,
    refresh: api.postMainRentListRefresh,
    top: api.postMainRentListTop,
    deal: api.updateRentListDeal,
    shelve: api.postMainRentListValid,
  },
}

/** Returns the market of the current page. */
export function useMarket(): Market {
  const { path, meta } = usePage().route
  if (!meta.market) throw new Error(`The route ${path} names no market`)
  return markets[meta.market]
}

/** Returns `twins.sales` on a page for sales, and `twins.rents` on a page for rentals. */
export const ofMarket = <Twins extends Record<ListingType, unknown>>(twins: Twins): Twins[ListingType] =>
  twins[useMarket().object_type]

/**
 * Returns the query for the detail page of each listing in a list. If the list only shows the listings of one broker
 * (`user_id`) or one agency (`company_id`), the query also contains the id of this broker or agency.
 */
export function urlSetOf({ user_id, company_id }: QueryInput | Query): QueryInput {
  // `pushUrl` replaces this placeholder by the listing's id.
  const id = '[id]'
  if (company_id) return { company_id, id }
  if (!user_id) return { id }
  // With `share_from`, the detail page shows this broker as the person to contact.
  const isBrokerContact = isOn(useGlobalStore().getGlobalControl['control.agent_show_mark_house_switch'])
  return { user_id, id, ...(isBrokerContact && { share_from: user_id }) }
}
