/** The three menus of the home page: one with icons only, and two with counts. */
import { api, type Numeric } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'
import { enabledNodes } from '@/mixin/menu'

export interface NavNode extends MenuNodeRecord {
  count?: Numeric
  /** The number of records that were added today. */
  day_count?: Numeric
}

const COUNTED_BY_DAY = ['mobile_hot_house', 'mobile_house_latest']

export const loadIcons = (): Promise<NavNode[]> => enabledNodes('mobile')

export async function loadStatistics(): Promise<NavNode[]> {
  const nodes = await enabledNodes('mobilehousestats')
  const counts = (await api.getIndexPageData()).data?.home_menu_stats ?? {}
  return nodes.map((node) => {
    const { key = '' } = node
    const count = Number(counts[key]) || 0
    return { ...node, count, day_count: count && COUNTED_BY_DAY.includes(key) ? counts[`${key}_day`] : 0 }
  })
}

export async function loadLottery(): Promise<NavNode[]> {
  const nodes = await enabledNodes('mobilelottery')
  const { data: counts } = await api.getHouseLotteryCount()
  return nodes.map((node) => ({ ...node, count: counts?.[node.key ?? ''] ?? 0 }))
}
