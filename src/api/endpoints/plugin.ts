import { get } from '../endpoint'
import type { MemberPluginRecord, PluginMenuRecord } from '../records/campaign'
import type { CoinPrizeRecord } from '../records/coins'

/** API functions for the plugins that the user may use. A plugin is an optional feature of the site. */
export const plugin = {
  getPluginListParams: get<MemberPluginRecord[] | undefined>('admin/plugin/list', { version: '' }),
  /** For several plugins, `data` is an object with one menu per plugin. */
  getAdminPluginMenus: get<PluginMenuRecord[] | Record<string, PluginMenuRecord[]> | undefined>('admin/plugin/menus', {
    version: '',
  }),
  getPluginRedrainWinner: get<CoinPrizeRecord[]>('plugin/admin/coins/winning/list', { version: '' }),
}
