/**
 * The two markets for listings: sales and rentals. A page that exists for both markets has a single file, and its route
 * determines which market the page shows.
 */
import { api, type ListLoader } from '@/api'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import { isOn } from '@/api/switches'
import type { IconName } from '@/icons'
import { usePage, type Query, type QueryInput, type RouteName } from '@/runtime'
import { useGlobalStore } from '@/store'

/**
 * The names, pages and requests of a market: sales or rentals. Only add what several features need. A single feature
 * defines its own values for both markets, and selects one with `ofMarket`.
 */
export interface Market {
  object_type: ListingType
  /** The market's part in the names of paths and forms, for example in "saleentrust" or "brokerrent". */
  key: 'sale' | 'rent'
  /** The word for a listing of this market, used in titles, hints and tags. */
  noun: string
  /** The word and the stamp icon for a listing that is sold or rented out. */
  dealt: { word: string; icon: IconName }
  /** The route of the public list. The list's filters are defined under the same name. */
  listPage: RouteName
  detailPage: RouteName
  /** The page on which the user selects what kind of listing to publish. */
  chooserPage: RouteName
  /** The page with the form to publish or edit a listing. */
  formPage: RouteName
  getList: ListLoader<ListingRecord>
  /**
   * The requests with which users manage their own listings: refresh, pin to the top, mark as sold or rented out,
   * withdraw or republish.
   */
  refresh: typeof api.postMainSaleListRefresh
  top: typeof api.postMainSaleListTop
  deal: typeof api.updateSaleListDeal
  shelve: typeof api.postMainSaleListValid
}

export const markets: Record<ListingType, Market> = {
  sales: {
    object_type: 'sales',
    key: 'sale',
    noun: '二手房',
    dealt: { word: '已售', icon: 'iconcifangyishou' },
    listPage: 'saleList',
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

/**
 * Returns the value for the market of the current page: `twins.sales` on a page for sales, `twins.rents` on a page for
 * rentals.
 */
export const ofMarket = <Twins extends Record<ListingType, unknown>>(twins: Twins): Twins[ListingType] =>
  twins[useMarket().object_type]

/**
 * Returns the query of the links in a list that only contains the listings of one broker or one agency. The "[id]" in
 * this query is a placeholder, which `pushUrl` replaces with the id of the tapped listing. Returns undefined for all
 * other lists.
 */
export function urlSetOf({ user_id, company_id }: QueryInput | Query): QueryInput | undefined {
  if (company_id) return { company_id, id: '[id]' }
  if (!user_id) return undefined
  const asSharer = isOn(useGlobalStore().getGlobalControl['control.agent_show_mark_house_switch'])
  return { user_id, id: '[id]', ...(asSharer && { share_from: user_id }) }
}
