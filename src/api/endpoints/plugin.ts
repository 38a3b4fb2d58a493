import { get, list } from '../endpoint'

/** The plugins open to the user. */
export const plugin = {
  getPluginListParams: get('admin/plugin/list'),
  getAdminPluginMenus: get('admin/plugin/menus'),
  getPluginRedrainWinner: list('plugin/admin/coins/winning/list'),
}
