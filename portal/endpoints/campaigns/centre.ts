/*
 * Answers which enabled plugins have member pages and which pages those are. The second answer
 * does not look at whether a plugin is enabled.
 */
import type { PluginMenuRecord } from '@/api/records/campaign'
import type { Endpoints } from '../../core'
import { settings } from '../../settings'

/** The plugins with pages for members. Only enabled ones are listed. */
const MENUS: Record<string, PluginMenuRecord[]> = {
  coins: [{ key: 'pluginCoinsWinningLog', title: '中奖纪录' }],
  'house-lottery': [{ key: 'housesList', title: '摇号楼盘' }],
  'red-envelope': [],
}

export const activityCentre: Endpoints = {
  'GET admin/plugin/list': (db) =>
    Object.entries(settings(db).plugin)
      .filter(([name, { enabled }]) => enabled && name in MENUS)
      .map(([name, { title }]) => ({ name, package_info: { title } })),
  'GET admin/plugin/menus'({ query: { key = '' } }) {
    const menus = key
      .split(',')
      .map((each) => each.replace('.frontend', ''))
      .map((name) => [name, MENUS[name] ?? []] as const)
    // One key gets the bare array, several get an object: `coins.frontend,red-envelope` gives the
    // keys `coins` and `red-envelope`. An empty key counts as one unknown name and gives an empty
    // array.
    return menus.length === 1 ? menus[0]![1] : Object.fromEntries(menus)
  },
}
