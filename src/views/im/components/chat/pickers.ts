/** Where the cards come from that a user can send. */
import { api, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { AccountTypeKey } from '@/api/records/user'
import type { IconName } from '@/icons'
import type { FyData } from '@/store'
import { projectCard } from '@/utils/house-contact'
import { chatCard, type Listing } from '@/utils/listing'

const TITLES = { houses: '新房', sales: '二手房', rents: '出租' }
type Kind = keyof typeof TITLES

export interface Picker {
  title: string
  icon: IconName
  tabs: { key: Kind; title: string; load(): Promise<FyData[]> }[]
}

function tab(key: Kind, source: (query: Params) => Promise<{ data: unknown }>, query?: Params) {
  const cardOf = (record: HouseRecord & Listing) => (key === 'houses' ? projectCard(record) : chatCard(record, key))
  const load = async () => ((await source({ ...query, p: 100 })).data as (HouseRecord & Listing)[]).map(cardOf)
  return { key, title: TITLES[key], load }
}

const projects = (source: Parameters<typeof tab>[1]): Picker => ({
  title: '我的楼盘',
  icon: 'iconmaixinfang',
  tabs: [tab('houses', source)],
})

const favourites: Picker = {
  title: '我的收藏',
  icon: 'iconguanzhu',
  tabs: (['houses', 'sales', 'rents'] as const).map((type) => tab(type, api.getMainApplyCollectParams, { type })),
}

const listings: Picker = {
  title: '我的房源',
  icon: 'iconwodefangyuan',
  tabs: [tab('sales', api.getMainSaleListParams), tab('rents', api.getMainRentListParams)],
}

export const PICKERS: Partial<Record<AccountTypeKey | '', Picker[]>> = {
  member: [favourites],
  agent: [listings],
  adviser: [projects(api.getAdviserHouseParams)],
  admin: [projects(api.getAdminHousesListParams), listings],
}
