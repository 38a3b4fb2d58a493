/** Where the cards come from that a user can send. */
import { api, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { ListingType } from '@/api/records/listing'
import type { AccountTypeKey } from '@/api/records/user'
import type { IconName } from '@/icons'
import type { FyData } from '@/store'
import { projectCard } from '@/utils/house-contact'
import { listingCard, type Listing } from '@/utils/listing'

const TITLES = { houses: '新房', sales: '二手房', rents: '出租' }
type Kind = keyof typeof TITLES

export interface Picker {
  title: string
  icon: IconName
  tabs: { key: Kind; title: string; load(): Promise<FyData[]> }[]
}

type Source<Item> = (query: Params) => Promise<{ data: Item[] }>

function tab<Item>(key: Kind, source: Source<Item>, cardOf: (record: Item) => FyData, query?: Params) {
  const load = async () => (await source({ ...query, p: 100 })).data.map((record) => cardOf(record))
  return { key, title: TITLES[key], load }
}

const homes = (market: ListingType, source: Source<Listing>, query?: Params) =>
  tab(market, source, (listing) => listingCard(listing, market), query)

const projects = (source: Source<HouseRecord>): Picker => ({
  title: '我的楼盘',
  icon: 'iconmaixinfang',
  tabs: [tab('houses', source, projectCard)],
})

const favourites: Picker = {
  title: '我的收藏',
  icon: 'iconguanzhu',
  tabs: [
    tab('houses', api.getMainApplyCollectParams, projectCard, { type: 'houses' }),
    homes('sales', api.getMainApplyCollectParams, { type: 'sales' }),
    homes('rents', api.getMainApplyCollectParams, { type: 'rents' }),
  ],
}

const listings: Picker = {
  title: '我的房源',
  icon: 'iconwodefangyuan',
  tabs: [homes('sales', api.getMainSaleListParams), homes('rents', api.getMainRentListParams)],
}

export const PICKERS: Partial<Record<AccountTypeKey | '', Picker[]>> = {
  member: [favourites],
  agent: [listings],
  adviser: [projects(api.getAdviserHouseParams)],
  admin: [projects(api.getAdminHousesListParams), listings],
}
