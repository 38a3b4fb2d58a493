/**
 * The record that the user pays to promote. The page shows its name, because a stranger may have sent a link that
 * promotes their own record.
 */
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
    // Only the owner can load a draft, so the previous page passes its title.
    if (given.values?.title) return given.values.title
    // Without a name, the page must not sell anything.
    if (!kind) throw new ApiError('refused')
    const { title, nickname }: { title?: string; nickname?: string } = (await kind.read({ id: query.id })).data
    return title || nickname || `编号${query.id}`
  }
  return { noun: kind?.noun ?? '', name: sideLoad(async () => ({ data: await nameOf() })) }
}

export type Subject = ReturnType<typeof useSubject>
