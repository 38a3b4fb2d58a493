/** The section "plugin". "plugins" returns it, too. */
export const plugins = {
  'house-lottery': { title: '楼盘摇号', enabled: true },
  'house-age': { title: '房龄筛选', enabled: true },
  'red-envelope': { title: '口令红包', enabled: true },
  coins: { title: '红包雨', enabled: true, default: { show_on_home_page: '0' } },
}
