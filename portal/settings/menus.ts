/*
 * Expands short tuples into the menus of the app. `menu` gives each tuple a key, a coloured tile
 * and the enabled state, and then lets the tuple's optional last part replace any of these. Most
 * menus are written out by hand, while the lottery menu takes its entries from the category
 * options, so a change of those options changes the menu too. Everything is built once, when the
 * module loads, and the position of an entry matters, because keys and colours are counted from
 * it.
 */
import { optionsOf } from './categories'
import { icon, tile } from './icon'

/**
 * One entry of a menu. The type is recursive, but the menus built here are flat: no entry sets
 * `nodes`.
 */
export interface MenuNode {
  /**
   * Follows from the menu's key and the position, counted from 1, unless the entry brings its own
   * key.
   */
  key: string
  title: string
  /**
   * Either a path within the site, a full web address as for the fund entry, or an empty string
   * for an entry that leads nowhere yet. Parameters of a path go to `url_params`, not here.
   */
  url?: string
  /** Lines of "name=value". */
  url_params?: string
  icon?: string
  /** A small picture at the icon's corner. */
  effect?: string
  /** 1 while the node is enabled. */
  checked?: number
  nodes?: MenuNode[]
}

/**
 * The nodes keep the order in which the entries are written.
 */
export interface Menu {
  key: string
  title: string
  nodes: MenuNode[]
}

/**
 * The shorthand for one node. The second item is the bare name of an icon, which `menu` turns into
 * a tile. The last item wins over every default, so it can also set a key or switch off `checked`.
 */
type Entry = [title: string, icon: string, url: string, rest?: Partial<MenuNode>]

/**
 * Colours repeat after ten entries.
 */
const colors = ['dd2222', 'f08519', '239be8', '35b34a', '7a5af0', 'e2543a', '14a3a3', 'e8578f', 'd49a14', '4a73f0']

/**
 * The eleventh entry of "mobile" has index 10, so it gets the key "mobile_11" and, as 10 % 10 is
 * 0, the first colour again. Inserting an entry in the middle therefore renames and recolours all
 * numbered entries after it. `rest` has to stay last in the object, or the defaults would
 * overwrite its `key` and `url_params`. The empty fallback for the colour only satisfies the type,
 * because the remainder always falls within the list.
 */
const menu = (key: string, title: string, entries: Entry[]): Menu => ({
  key,
  title,
  nodes: entries.map(([title, name, url, rest], index) => ({
    key: `${key}_${index + 1}`,
    title,
    url,
    url_params: '',
    icon: tile(name, colors[index % colors.length] ?? ''),
    checked: 1,
    ...rest,
  })),
})

/**
 * Matched by position with the options of "house_lottery", so both lists need the same order. An
 * option beyond the fifth would get an empty icon name. These entries pass the option's own key,
 * which replaces the numbered one and also goes into `url_params`.
 */
const lotteryIcons = ['calendar-time', 'clipboard-text', 'dice-5', 'list-check', 'home-check']

/** The section "menu". "menu/gen" returns these menus, too. */
export const menus = [
  menu('mobile', '频道导航', [
    ['新房', 'buildings', '/house/list'],
    ['二手房', 'home', '/sale/list'],
    ['租房', 'key', '/rent/list'],
    ['小区', 'trees', '/xiaoqu/list'],
    ['学区', 'school', '/sale/school'],
    ['商业地产', 'building-store', '/rent/shangye/splist'],
    ['房贷计算', 'calculator', '/house/calculate'],
    ['房价', 'chart-line', '/house/price'],
    ['团购', 'ticket', '/house/groupbuy'],
    ['幸运抽奖', 'gift', '/com/topic/game', { url_params: 'id=1' }],
    ['问答', 'messages', '/ask/list'],
    ['特价房', 'discount', '/house/special', { effect: `${icon('flame', 'dd2222')}&filled=1` }],
    ['地图找房', 'map-2', '/house/map/map'],
    ['看房团', 'bus', '/house/group'],
    ['资讯', 'news', '/news/list'],
    ['经纪人', 'user-star', '/shop/broker'],
    ['整租', 'door', '/rent/list', { url_params: 'zlfs=1' }],
    ['写字楼', 'building-skyscraper', '/rent/shangye/xzllist'],
    ['帮我找房', 'home-search', '/com/findhouse'],
    ['发布房源', 'home-plus', '/pages/issue'],
    ['预售证', 'certificate', '/house/certificate'],
    ['土地', 'map-pins', '/house/land'],
    ['楼盘分销', 'coin-yuan', '/house/distribution'],
    ['公积金', 'building-bank', 'https://example.com/fund?city=lanjiang&from=app'],
    ['信息置顶', 'arrow-bar-to-up', '/main/top'],
    ['找房线索', 'user-search', '/main/demand/houses'],
    ['经纪公司', 'building-community', '/shop/company'],
    ['澜江置业', 'building-estate', '/shop/salescenter/detail', { url_params: 'id=51' }],
    ['荐房单', 'list-details', '/sale/subjectlist'],
    ['经纪人会员', 'crown', '/shop/vip'],
    ['智能找房', 'adjustments-horizontal', '/com/intelligent'],
    ['江景好房', 'search', '/com/search', { url_params: 'search=江' }],
    ['楼盘榜', 'trophy', '/com/ranking', { url_params: 'id=1' }],
    ['购房资料', 'file-description', '/house/material'],
    ['置业指南', 'book-2', '/news/guide'],
    ['全景看房', 'view-360', '/s', { url_params: 'short_id=address' }],
    ['楼盘评选', 'thumb-up', '/com/vote/board', { url_params: 'id=5' }],
    ['顾问评选', 'award', '/com/vote/board', { url_params: 'id=6' }],
    ['敬请期待', 'dots', ''],
  ]),
  menu('mobilehouse', '新房', [
    ['在售楼盘', 'buildings', '/house/list', { url_params: 'cate_status=1' }],
    ['即将开盘', 'calendar-time', '/house/list', { url_params: 'cate_status=2' }],
    ['特价房', 'discount', '/house/special'],
    ['看房团', 'bus', '/house/group'],
    ['地图找房', 'map-2', '/house/map/map'],
  ]),
  menu('mobilesale', '二手房', [
    ['近地铁', 'train', '/sale/list', { url_params: 'feature=1' }],
    ['三居室', 'home', '/sale/list', { url_params: 'shi=3' }],
    ['找小区', 'trees', '/xiaoqu/list'],
    ['找经纪人', 'user-star', '/shop/broker'],
    ['商铺出售', 'building-store', '/sale/shangye/splist'],
  ]),
  menu('mobilerent', '租房', [
    ['整租', 'door', '/rent/list', { url_params: 'zlfs=1' }],
    ['合租', 'users', '/rent/list', { url_params: 'zlfs=2' }],
    ['近地铁', 'train', '/rent/list', { url_params: 'feature=1' }],
    ['写字楼', 'building-skyscraper', '/rent/shangye/xzllist'],
    ['商铺出租', 'building-store', '/rent/shangye/splist'],
  ]),
  menu('mobileshangye', '商业地产', [
    ['商铺出租', 'building-store', '/rent/shangye/splist'],
    ['商铺出售', 'building-store', '/sale/shangye/splist'],
    ['生意转让', 'arrows-exchange', '/rent/shangye/syzrlist'],
    ['写字楼出租', 'building-skyscraper', '/rent/shangye/xzllist'],
    ['写字楼出售', 'building-skyscraper', '/sale/shangye/xzllist'],
    ['厂房出租', 'building-factory-2', '/rent/shangye/plant'],
    ['厂房出售', 'building-factory-2', '/sale/shangye/plant'],
    ['仓库出租', 'building-warehouse', '/rent/shangye/store'],
    ['仓库出售', 'building-warehouse', '/sale/shangye/store'],
    ['车位出租', 'parking', '/rent/shangye/park'],
    ['车位出售', 'parking', '/sale/shangye/park'],
    ['土地出租', 'map-pins', '/rent/shangye/tdlist'],
    ['土地出售', 'map-pins', '/sale/shangye/tdlist'],
    ['土地转让', 'arrows-exchange', '/rent/shangye/tdzrlist'],
    ['车位转让', 'arrows-exchange', '/rent/shangye/parkzr'],
  ]),
  menu(
    'mobilelottery',
    '楼盘摇号',
    optionsOf('house_lottery').map(({ key, title }, index) => [
      title,
      lotteryIcons[index] ?? '',
      '/house/list',
      { key, url_params: `house_lottery_state=${key}` },
    ]),
  ),
  menu('mobilehousestats', '楼盘统计', [
    ['全部楼盘', 'buildings', '/house/list', { key: 'mobile_house_all' }],
    ['热门楼盘', 'flame', '/house/list', { key: 'mobile_hot_house', url_params: 'order=clicks.desc' }],
    ['最新开盘', 'calendar-time', '/house/list', { key: 'mobile_house_latest', url_params: 'order=date_kp.desc' }],
    ['特价房源', 'discount', '/house/special', { key: 'mobile_house_special' }],
  ]),
]
