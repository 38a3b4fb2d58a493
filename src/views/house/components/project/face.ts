/** The data that a project's page derives from its record. */
import type { HouseRecord } from '@/api/records/house'
import type { Label } from '@/api/records/parts'
import type { CopyData } from '@/components/v-share/copy-data'
import type { IconName } from '@/icons'
import type { Location, QueryInput, RouteName } from '@/runtime'
import { formatTime, isOn, tagTransition } from '@/utils'
import { surroundingsPage } from '@/utils/around-kinds'
import { tag, tagsOf } from '@/utils/card-face'
import { projectHonours } from '@/utils/honours'
import { areaTile, housePhone, priceTile } from '@/utils/house'
import { CALCULATOR, type DetailInfoTileRecord } from '@/utils/listing'
import { housePrice, inWords, squareMetres } from '@/utils/presenters'

/** Returns the tags after the sales status: the type of building, the region and the metro line. */
export const kindTags = (house: HouseRecord): Label[] => [
  ...tag((house.office_type || house.office_level) && [house.office_level_title, house.office_type_title].join('')),
  ...tag(house.shop_type && house.shop_type_title),
  ...tag(house.region && house.region_title),
  ...tag(house.cate_line && house.cate_line_title),
]

/**
 * The third tile is the opening date as month and day, or the calculator when `formatTime` gives
 * an empty text, so the row has three tiles in both cases.
 */
export function detailInfoData(house: HouseRecord): DetailInfoTileRecord[] {
  const opening = formatTime(house.date_kp, 'm-d')
  return [priceTile(house), areaTile(house), opening ? { title: '开盘时间', value: opening } : CALCULATOR]
}

/**
 * The ranks go between the votes and the awards, and are left out when `withRanks` is false. The
 * order within each group stays as `projectHonours` returns it.
 */
export function mergeData(house: HouseRecord, withRanks: boolean) {
  const { votes, ranks, awards } = projectHonours(house)
  return [...votes, ...(withRanks ? ranks : []), ...awards]
}

/**
 * `as const` keeps the route name a literal type instead of a plain string. `navsData` takes only
 * the `query` from here, so its entry passes `config_marketing_control` along with the id.
 */
export const buildingsPage = ({ id, config_marketing_control }: HouseRecord) =>
  ({ name: 'housesBuild', query: { id, config_marketing_control } }) as const

interface Shortcut {
  /** The name of the picture. */
  icon: string
  /** A larger icon, to distinguish entries with the same picture. */
  glyph?: IconName
  title: string
  url: Location
}

/** Returns the entries of the icon grid. */
export function navsData(house: HouseRecord): Shortcut[] {
  // A fourth argument replaces the default query as a whole, so it must bring the project's id
  // itself if the target page needs one.
  const entry = (icon: string, title: string, name: RouteName, query: QueryInput = { id: house.id }): Shortcut => ({
    icon,
    title,
    url: { name, query },
  })
  // An entry whose condition fails leaves a falsy value in the list, which the filter at the end
  // removes. `Number(house.dj)` matters because the text "0" is truthy, while the number 0 and NaN
  // both drop the entry.
  return [
    entry('detail_xianqing', '详情', 'housesMoredetail'),
    entry('detail_huxing', '户型', 'housesDoorList'),
    entry('detail_xiance', '相册', 'housesPhotoList'),
    entry('detail_dongtai', '楼盘动态', 'housesNews'),
    entry('detail_dianping', '点评', 'housesCommentList'),
    house.dzsp && entry('detail_shapan', '沙盘', 'housesBuild', buildingsPage(house).query),
    { icon: 'detail_peitao', title: '配套', url: surroundingsPage(house, 'houses') },
    isOn(house.config_real_time_kinematic) && {
      ...entry('detail_dongtai', '实时动态', 'housesAdviser'),
      glyph: 'icondongtai' as const,
    },
    Number(house.dj) && entry('detail_price', '历史价格', 'housesPrices'),
    entry('detail_jisuanqi', '计算器', 'housesCalculateCalculate'),
  ].filter((each) => !!each)
}

export function copyData(house: HouseRecord): CopyData {
  // The area loses its decimals before it is joined to the layout's title, so "89.75" counts as
  // 89. Without `houses_types` the result is undefined, and the line falls back to the placeholder
  // below.
  const plans = house.houses_types?.map(({ shi_title, mj }) =>
    [shi_title, inWords(squareMetres(Math.trunc(Number(mj)), ''))].join(''),
  )
  // The keys are the printed labels, and their order here is the order of the copied lines.
  const lines = {
    单价: inWords(housePrice(house)),
    物业类型: tagTransition(tagsOf(house.cate_type_title), ','),
    主力户型: plans?.join(' | '),
    装修程度: tagTransition(tagsOf(house.zxcd_title), '，'),
    开盘时间: formatTime(house.date_kp, 'y-m-d') || '待定',
    售楼地址: house.sldz,
    电话: housePhone(house).shown,
  }
  // `||` also replaces an empty text, not just a missing one. The opening date never gets this
  // placeholder, because it already falls back to "待定" above.
  const lineData = Object.entries(lines).map(([linetext, title]) => ({ linetext, title: title || '暂无数据' }))
  return { title: house.title, lineData }
}
