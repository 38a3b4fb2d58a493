/** The three menus of the home page: plain icons, and two rows that carry counts. */
import { api, getSetting, type Numeric } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'
import { useGlobalStore } from '@/store'
import { isOff, isOn } from '@/utils'

export interface NavNode extends MenuNodeRecord {
  count?: Numeric
  /** How many came today. */
  day_count?: Numeric
}

export const MENUS = { icons: 'mobile', statistics: 'mobilehousestats', lottery: 'mobilelottery' }

const COUNTED_BY_DAY = ['mobile_hot_house', 'mobile_house_latest']

const enabledNodes = async (key: string) => (await api.getMenusList({ key, checked: 'eq:1' })).data?.nodes ?? []

export const loadIcons = (): Promise<NavNode[]> => enabledNodes(MENUS.icons)

export async function loadStatistics(): Promise<NavNode[]> {
  const nodes = await enabledNodes(MENUS.statistics)
  const counts = (await api.getIndexPageData()).data?.home_menu_stats ?? {}
  return nodes.map((node) => {
    const { key = '' } = node
    const count = Number(counts[key]) || 0
    return { ...node, count, day_count: count && COUNTED_BY_DAY.includes(key) ? counts[`${key}_day`] : 0 }
  })
}

export async function loadLottery(): Promise<NavNode[]> {
  if (!isOn(await useGlobalStore().actionGetPlugin('house-lottery'))) return []
  const nodes = await enabledNodes(MENUS.lottery)
  const { data: counts } = await api.getHouseLotteryCount()
  return nodes.map((node) => ({ ...node, count: counts?.[node.key ?? ''] ?? 0 }))
}

/** How many nodes a menu is likely to have, by its copy in the site's settings: enough to keep its room. */
export async function expectedNodes(key: string): Promise<number> {
  const { data } = await getSetting<{ nodes?: { checked?: Numeric }[] }>({ key, type: 'menu' })
  return data?.nodes?.filter(({ checked }) => !isOff(checked)).length ?? 0
}
