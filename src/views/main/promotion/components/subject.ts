/** What a promotion is paid for. The page names it: its address may come from somebody who wants theirs promoted. */
import { api, ApiError } from '@/api'
import { sideLoad } from '@/mixin'
import { usePage } from '@/runtime'

const kinds = {
  sales: { noun: '房源', read: api.getSaleDetailParams },
  rents: { noun: '房源', read: api.getRentDetailParams },
  agencies: { noun: '店铺', read: api.getShopBrokerDetail },
  companies: { noun: '店铺', read: api.getShopCompanyDetail },
  advisers: { noun: '店铺', read: api.getShopAdviserDetail },
  community_agencies: { noun: '小区', read: api.getSaleXiaoquDetailParams },
  house_advisers: { noun: '楼盘', read: api.getHousesDetailParams },
}

export function useSubject() {
  const { query, given } = usePage()
  const { object_type = '' } = query
  const kind = Object.hasOwn(kinds, object_type) ? kinds[object_type as keyof typeof kinds] : undefined

  async function nameOf(): Promise<string> {
    // Nobody but its owner may read a draft, so whoever opens this page for one says what it is called.
    if (given.values?.title) return given.values.title
    // The page sells nothing that has no name.
    if (!kind) throw new ApiError('refused')
    const { title, nickname }: { title?: string; nickname?: string } = (await kind.read({ id: query.id })).data
    return title || nickname || `编号${query.id}`
  }
  return { noun: kind?.noun ?? '', name: sideLoad(async () => ({ data: await nameOf() })) }
}

export type Subject = ReturnType<typeof useSubject>
