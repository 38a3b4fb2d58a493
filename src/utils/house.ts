/** Texts and figures of a new-home project, for all pages that show one. */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { PriceHistoryRecord } from '@/api/records/house-news'
import { tag, tagsOf } from './card-face'
import { withExtension } from './contact'
import { zelPhone } from './filters'
import { figure } from './listing'
import { housePrice, houseSpan, inWords, SQM, squareMetres } from './presenters'
import { is400 } from './values'

/** `named` is the label of a price whose kind is unknown. */
export const priceTile = (house: HouseRecord, named = '参考价格') =>
  figure(house.dj_type_title || named, housePrice(house), house.bdsm)

export const areaTile = (house: HouseRecord, missing = '-') =>
  figure('户型面积', squareMetres(houseSpan(house), missing))

/** "89㎡-3室 | 118㎡-4室" */
export const mainPlans = ({ zlhx }: Pick<HouseRecord, 'zlhx'>, joiner = '-') =>
  zlhx?.map(({ mj, shi_title }) => [inWords(squareMetres(mj, '')), shi_title].filter(Boolean).join(joiner)).join(' | ')

/** The three figures of a project's poster. */
export const posterFigures = (house: HouseRecord, named?: string) => [
  priceTile(house, named),
  areaTile(house),
  { title: '销售状态', value: house.cate_status_title, unit: '' },
]

/**
 * Returns a price history as one line, the newest price first. Leaves out prices of 1, which mean "一房一价", and prices in
 * another unit than today's.
 */
export function priceLine(history: readonly PriceHistoryRecord[]) {
  const priced = history.filter(({ price }) => Number(price) > 1)
  const unitOf = (entry?: PriceHistoryRecord) => entry?.dj_unit_title || `元/${SQM}`
  const unit = unitOf(priced[0])
  return { unit, points: priced.filter((entry) => unitOf(entry) === unit) }
}

/** Returns the sales number for display and for the dialler. Only 400 numbers have an extension. */
export function housePhone({ phone, phone_extnum }: Pick<HouseRecord, 'phone' | 'phone_extnum'>) {
  const extension = is400(phone) ? phone_extnum : ''
  return { shown: withExtension(zelPhone(phone), extension, '转'), dialled: withExtension(phone ?? '', extension) }
}

/** "3室2厅2卫1衣帽间" */
export const planRooms = ({ shi_title, ting_title, wei_title, yimaojian_title }: HouseTypeRecord) =>
  [shi_title, ting_title, wei_title, yimaojian_title].join('')

/** Returns a floor plan's tags: its sale status, then its features. */
export const planTags = (plan: HouseTypeRecord) => [
  ...tag(plan.cate_status_title, plan.cate_status_color),
  ...tagsOf(plan.hxts && plan.hxts_title),
]
