/** For sale and to let. Twin pages share one file, and their rows of the route table name the market. */
import { api, type ListLoader } from '@/api'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import { isOn } from '@/api/switches'
import type { IconName } from '@/icons'
import { usePage, type Query, type QueryInput, type RouteName } from '@/runtime'
import { useGlobalStore } from '@/store'

/** What several features know of a market. A feature's own words stay beside it: see `ofMarket`. */
export interface Market {
  object_type: ListingType
  /** As it stands in paths and in the names of forms: `${key}entrust`, `broker${key}`. */
  key: 'sale' | 'rent'
  /** What its listings are called in titles, hints and tags. */
  noun: string
  /** A listing whose deal is closed: the word for it, and its stamp. */
  dealt: { word: string; icon: IconName }
  /** The public list. Its name is also the key of the market's filters. */
  listPage: RouteName
  detailPage: RouteName
  /** Where a listing is published: the choice of its kind, and its form. */
  chooserPage: RouteName
  formPage: RouteName
  getList: ListLoader<ListingRecord>
  /** What an owner does to a listing. */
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

/** The market of the page that this component stands on. */
export function useMarket(): Market {
  const { path, meta } = usePage().route
  if (!meta.market) throw new Error(`The route ${path} names no market`)
  return markets[meta.market]
}

/** Of what a feature has for each market, that of this page's. */
export const ofMarket = <Twins extends Record<ListingType, unknown>>(twins: Twins): Twins[ListingType] =>
  twins[useMarket().object_type]

/** The query that the cards of a broker's or an agency's list open their listing with. */
export function urlSetOf({ user_id, company_id }: QueryInput | Query): QueryInput | undefined {
  if (company_id) return { company_id, id: '[id]' }
  if (!user_id) return undefined
  const asSharer = isOn(useGlobalStore().getGlobalControl['control.agent_show_mark_house_switch'])
  return { user_id, id: '[id]', ...(asSharer && { share_from: user_id }) }
}
