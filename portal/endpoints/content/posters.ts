/*
 * Offers a fixed set of poster backgrounds, built once when the module loads and paged by 15.
 * Listing and good-news backgrounds are meant for selling accounts, the others for everybody, and
 * the list can be narrowed by account type and category.
 */
import { keyOf } from '../../city/sketching'
import { paged, type Endpoints } from '../../core'

const EVERYBODY = ['member', 'agent', 'adviser', 'agency', 'company', 'admin', 'resident']
const SELLERS = ['agent', 'adviser', 'agency', 'company']

const BACKGROUNDS: [category: string, title: string, note: string, width?: number][] = [
  ['日签', '早安', '推开窗，就是新的一天'],
  ['节日', '新年快乐', '万家灯火，总有一盏为你而亮', 1080],
  ['房源', '好房上新', '南北通透 随时可看'],
  ['喜报', '成交喜报', '感谢信任，不负所托'],
  ['日签', '晚安', '忙碌的尽头，是家的方向'],
  ['节日', '中秋团圆', '月是故乡明'],
  ['房源', '周末看房', '专车接送 全程陪同'],
  ['日签', '周末愉快', '把时间留给家人'],
  ['节日', '乔迁之喜', '新居新气象'],
  ['喜报', '开盘热销', '感恩每一位业主'],
  ['日签', '向阳而居', '好日子，从好房子开始'],
  ['日签', '安家澜江', '小尺寸背景', 400],
  ['日签', '一路向家', '背景过窄，无法生成海报', 360],
]

/**
 * Ids and picture addresses follow the position in the table, so a row inserted in the middle
 * renumbers those after it. The first row becomes id 1 with the default width of 750, the second
 * id 2 with its own 1080.
 */
const backgrounds = BACKGROUNDS.map(([category, title, note, width = 750], index) => ({
  id: index + 1,
  title,
  url: `/pictures/greeting/${index + 1}.svg?${new URLSearchParams({ title, note, w: String(width) })}`,
  category: keyOf('poster_cate', category),
  account_type: ['房源', '喜报'].includes(category) ? SELLERS : EVERYBODY,
}))

/** The backgrounds of the poster centre. */
export const posters: Endpoints = {
  'GET server/poster/list': (context) => paged(context, backgrounds, { by: ['account_type', 'category'], size: 15 }),
}
