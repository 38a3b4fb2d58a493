/** Texts and figures of a new-home project. */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { PriceHistoryRecord } from '@/api/records/house-news'
import { tag, tagsOf } from './card-face'
import { withExtension } from './contact'
import { zelPhone } from './filters'
import { figure } from './listing'
import { housePrice, houseSpan, inWords, SQM, squareMetres } from './presenters'
import { is400 } from './values'

/** Returns a project's price and its unit, with a title such as "均价" (average price) and a note (`bdsm`). */
export const priceTile = (house: HouseRecord, defaultTitle = '参考价格') =>
  figure(house.dj_type_title || defaultTitle, housePrice(house), house.bdsm)

export const areaTile = (house: HouseRecord, missing = '-') =>
  figure('户型面积', squareMetres(houseSpan(house), missing))

/** Lists the areas and room counts of a project's main floor plans: "89㎡-3室 | 118㎡-4室". */
export const mainPlans = ({ zlhx }: Pick<HouseRecord, 'zlhx'>, joiner = '-') =>
  zlhx?.map(({ mj, shi_title }) => [inWords(squareMetres(mj, '')), shi_title].filter(Boolean).join(joiner)).join(' | ')

/** Returns three facts about a project for its poster: its price, its home sizes and its sale status. */
export const posterFigures = (house: HouseRecord, priceTitle?: string) => [
  priceTile(house, priceTitle),
  areaTile(house),
  { title: '销售状态', value: house.cate_status_title, unit: '' },
]

/**
 * Returns the points of a price chart, and their unit. A chart has only one unit: that of the newest price, which is
 * the first in `history`.
 */
export function priceLine(history: readonly PriceHistoryRecord[]) {
  // Leave out the price 1, which means that each home has its own price.
  const priced = history.filter(({ price }) => Number(price) > 1)
  const unitOf = (entry?: PriceHistoryRecord) => entry?.dj_unit_title || `元/${SQM}`
  const unit = unitOf(priced[0])
  return { unit, points: priced.filter((entry) => unitOf(entry) === unit) }
}

/** Returns the phone number of a project's sales office, for display ("400-123-4567转89") and for the dialler. */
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
