/** The two markets, for sale and to let. Pages that exist in both share one file; their route has the market. */
import { api, type ListLoader } from '@/api'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import { isOn } from '@/api/switches'
import type { IconName } from '@/icons'
import { usePage, type Query, type QueryInput, type RouteName } from '@/runtime'
import { useGlobalStore } from '@/store'

/** The data of a market that several features need. For the data of one feature use `ofMarket`. */
export interface Market {
  object_type: ListingType
  /** The market's name in paths and form names: `${key}entrust`, `broker${key}`. */
  key: 'sale' | 'rent'
  /** The word for a listing in titles, hints and tags. */
  noun: string
  /** The word and the stamp for a sold or let listing. */
  dealt: { word: string; icon: IconName }
  /** The public list. Its route name is also the key of its filters. */
  listPage: RouteName
  detailPage: RouteName
  /** The pages to publish a listing: the choice of its kind, and the form. */
  chooserPage: RouteName
  formPage: RouteName
  getList: ListLoader<ListingRecord>
  /** The owner's actions. */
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

/** Returns the value for the current page's market. */
export const ofMarket = <Twins extends Record<ListingType, unknown>>(twins: Twins): Twins[ListingType] =>
  twins[useMarket().object_type]

/** Returns the query for links in a broker's or an agency's list of listings. */
export function urlSetOf({ user_id, company_id }: QueryInput | Query): QueryInput | undefined {
  if (company_id) return { company_id, id: '[id]' }
  if (!user_id) return undefined
  const asSharer = isOn(useGlobalStore().getGlobalControl['control.agent_show_mark_house_switch'])
  return { user_id, id: '[id]', ...(asSharer && { share_from: user_id }) }
}
