/** The lists of the second-hand market, as data. Another commercial list is a row here and a row of the route table. */
import type { Component } from 'vue'
import { api, type ListLoader } from '@/api'
import type { ListingRecord, RentRecord } from '@/api/records/listing'
import vRent from '@/components/v-rent/v-rent.vue'
import vSale from '@/components/v-sale/v-sale.vue'
import type { TurnToKey } from '@/components/v-select/selection'
import { routeTable } from '@/router/routes'
import type { RouteName } from '@/runtime'

export interface Market {
  /** The list of its homes. */
  route: RouteName
  /** What its listings are called in titles and hints. */
  noun: string
  loadFun: ListLoader<ListingRecord>
  cards: Component
  menu: string
  advert: { systemKey: string; spaceUid: string }
}

export const sale: Market = {
  route: 'saleList',
  noun: '二手房',
  loadFun: api.getSaleList,
  cards: vSale,
  menu: 'mobilesale',
  advert: { systemKey: 'control_m_ad.mobile_ad_sale_list', spaceUid: 'space_ma_1637217175' },
}

export const rent: Market = {
  route: 'rentList',
  noun: '出租',
  loadFun: api.getRentList,
  cards: vRent,
  menu: 'mobilerent',
  advert: { systemKey: 'control_m_ad.mobile_ad_rent_list', spaceUid: 'space_ma_1637217200' },
}

type Row = [route: RouteName, market: Market, cate_type: string, searched: string, flow_type?: RentRecord['flow_type']]

const TO_LET = 'flow_type_chuzu'
const TRANSFER = 'flow_type_zhuanrang'

/** The first row of a category is where the filter bar of the homes leads for it. */
const rows: Row[] = [
  ['saleShangyePark', sale, 'sale_park', '车位名称'],
  ['saleShangyePlant', sale, 'sale_plant', '厂房名称'],
  ['saleShangyeStore', sale, 'sale_store', '仓库名称'],
  ['saleShangyeTdlist', sale, 'sale_tudi', '土地名称'],
  ['saleShangyeSplist', sale, 'sale_sp', '商铺名称'],
  ['saleShangyeXzllist', sale, 'sale_xzl', '写字楼名称'],
  ['rentShangyePark', rent, 'rent_park', '车位名称', TO_LET],
  ['rentShangyeParkzr', rent, 'rent_park', '车位名称', TRANSFER],
  ['rentShangyePlant', rent, 'rent_plant', '厂房名称'],
  ['rentShangyeStore', rent, 'rent_store', '仓库名称'],
  ['rentShangyeTdlist', rent, 'rent_tudi', '土地名称', TO_LET],
  ['rentShangyeTdzrlist', rent, 'rent_tudi', '土地', TRANSFER],
  ['rentShangyeSplist', rent, 'rent_shangpu', '商铺名称', TO_LET],
  ['rentShangyeSyzrlist', rent, 'rent_shangpu', '生意转让名', TRANSFER],
  ['rentShangyeXzllist', rent, 'rent_xiezilou', '写字楼名称'],
]

export function commercialKind(name: RouteName) {
  const [, market, cate_type, searched, flow_type] = rows.find(([route]) => route === name)!
  return { market, placeholder: `请输入${searched}或关键词`, params: { cate_type, ...(flow_type && { flow_type }) } }
}

/** How a list of homes keeps its market's commercial categories out, and where it leads for each. */
export function commercialCategories(of: Market): { exclusion: string; turnToKey: TurnToKey } {
  const paths: Record<string, string> = {}
  for (const [route, market, cate_type] of rows) if (market === of) paths[cate_type] ??= routeTable[route].path
  return { exclusion: `ni:${Object.keys(paths).join()}`, turnToKey: { cate_type: paths } }
}
