/** Texts and figures of a new-home project, for all pages that show one. */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { PriceHistoryRecord } from '@/api/records/house-news'
import { tag, tagsOf } from './card-face'
import { withExtension } from './contact'
import { zelPhone } from './filters'
import { figure } from './listing'
import { housePrice, houseSpan, inWords, SQM, squareMetres } from './presenters'
import { is400 } from './values'

/**
 * Returns a project's price with its title and its unit, for example "均价" (average price), "15000" and "元/㎡". If the
 * server sends no title, the title is `named`.
 */
export const priceTile = (house: HouseRecord, named = '参考价格') =>
  figure(house.dj_type_title || named, housePrice(house), house.bdsm)

export const areaTile = (house: HouseRecord, missing = '-') =>
  figure('户型面积', squareMetres(houseSpan(house), missing))

/** Lists the areas and room counts of a project's main floor plans: "89㎡-3室 | 118㎡-4室". */
export const mainPlans = ({ zlhx }: Pick<HouseRecord, 'zlhx'>, joiner = '-') =>
  zlhx?.map(({ mj, shi_title }) => [inWords(squareMetres(mj, '')), shi_title].filter(Boolean).join(joiner)).join(' | ')

/** Returns three facts about a project for its poster: its price, its home sizes and its sale status. */
export const posterFigures = (house: HouseRecord, named?: string) => [
  priceTile(house, named),
  areaTile(house),
  { title: '销售状态', value: house.cate_status_title, unit: '' },
]

/**
 * Returns the points of a price chart and their unit. `history` starts with the newest price.
 *
 * Leaves out entries without a real price. For example, if each home has its own price, the server sends the number 1
 * instead of a price. Also leaves out prices with another unit than the newest price.
 */
export function priceLine(history: readonly PriceHistoryRecord[]) {
  const priced = history.filter(({ price }) => Number(price) > 1)
  const unitOf = (entry?: PriceHistoryRecord) => entry?.dj_unit_title || `元/${SQM}`
  const unit = unitOf(priced[0])
  return { unit, points: priced.filter((entry) => unitOf(entry) === unit) }
}

/**
 * Returns the phone number of a project's sales office, for display and for the dialler. Only numbers that start with
 * 400 have an extension.
 */
export function housePhone({ phone, phone_extnum }: Pick<HouseRecord, 'phone' | 'phone_extnum'>) {
  const extension = is400(phone) ? phone_extnum : ''
  return { shown: withExtension(zelPhone(phone), extension, '转'), dialled: withExtension(phone ?? '', extension) }
}

/** Returns the room counts of a floor plan: "3室2厅2卫1衣帽间". */
export const planRooms = ({ shi_title, ting_title, wei_title, yimaojian_title }: HouseTypeRecord) =>
  [shi_title, ting_title, wei_title, yimaojian_title].join('')

/** Returns a floor plan's tags: its sale status, then its features. */
export const planTags = (plan: HouseTypeRecord) => [
  ...tag(plan.cate_status_title, plan.cate_status_color),
  ...tagsOf(plan.hxts && plan.hxts_title),
]
