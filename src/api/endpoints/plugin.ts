import { get } from '../endpoint'
import type { MemberPluginRecord, PluginMenuRecord } from '../records/campaign'
import type { CoinPrizeRecord } from '../records/coins'

/** The plugins open to the user. */
export const plugin = {
  getPluginListParams: get<MemberPluginRecord[] | undefined>('admin/plugin/list', { version: '' }),
  /** Returns the menu of one plugin, or the menus by name for several. */
  getAdminPluginMenus: get<PluginMenuRecord[] | Record<string, PluginMenuRecord[]> | undefined>('admin/plugin/menus', {
    version: '',
  }),
  getPluginRedrainWinner: get<CoinPrizeRecord[]>('plugin/admin/coins/winning/list', { version: '' }),
}
