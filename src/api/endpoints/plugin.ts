import { get } from '../endpoint'
import type { MemberPluginRecord, PluginMenuRecord } from '../records/campaign'
import type { CoinPrizeRecord } from '../records/coins'

/** API functions for the plugins that the user may use. A plugin is an optional feature of the site. */
export const plugin = {
  getPluginListParams: get<MemberPluginRecord[] | undefined>('admin/plugin/list', { version: '' }),
  /** The response contains the menu of the plugin or, for several plugins, an object with a menu for each. */
  getAdminPluginMenus: get<PluginMenuRecord[] | Record<string, PluginMenuRecord[]> | undefined>('admin/plugin/menus', {
    version: '',
  }),
  getPluginRedrainWinner: get<CoinPrizeRecord[]>('plugin/admin/coins/winning/list', { version: '' }),
}
