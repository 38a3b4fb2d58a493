/** How a new-home project is put into words, wherever it shows. */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import { tag, tagsOf } from './card-face'
import { withExtension } from './contact'
import { zelPhone } from './filters'
import type { DetailInfoTileRecord } from './listing'
import { priceOf, type Price } from './price'
import { is400 } from './values'

export type HousePriced = Pick<HouseRecord, 'dj' | 'dj_type_title' | 'dj_unit_title'>

export function housePrice({ dj, dj_type_title, dj_unit_title }: HousePriced): Price {
  if (Number(dj) === 1) return { amount: '一房一价' }
  if (Number(dj) > 0) return { type: dj_type_title ?? '', amount: String(dj), unit: dj_unit_title ?? '' }
  return priceOf(dj, undefined, '待定')
}

/** "均价18500元/㎡", "一房一价" or "待定". */
export function housePriceText(house: HousePriced): string {
  const { type = '', amount, unit = '' } = housePrice(house)
  return type + amount + unit
}

/** "89-143㎡"; empty while the floor plans are not known. */
export function houseArea({ min_mj, max_mj }: Pick<HouseRecord, 'min_mj' | 'max_mj'>): string {
  const bounds = new Set([min_mj, max_mj].map(Number).filter(Boolean))
  return bounds.size ? `${[...bounds].join('-')}㎡` : ''
}

export function priceTile({ dj, dj_type_title, dj_unit_title, bdsm }: HouseRecord): DetailInfoTileRecord {
  const { amount: value, unit } = housePrice({ dj: Number(dj) > 0 ? dj : 0, dj_unit_title })
  return { title: dj_type_title || '参考价格', value, unit, tips: bdsm }
}

export function areaTile(house: HouseRecord): DetailInfoTileRecord {
  const area = houseArea(house).replace('㎡', '')
  return { title: '户型面积', value: area || '-', unit: area && '㎡' }
}

/** The three figures of a project's poster. */
export const posterFigures = (house: HouseRecord) => [
  priceTile(house),
  areaTile(house),
  { title: '销售状态', value: house.cate_status_title, unit: '' },
]

/** The sales line as people read it and as the phone dials it. Only a 400 number has an extension. */
export function housePhone({ phone, phone_extnum }: Pick<HouseRecord, 'phone' | 'phone_extnum'>) {
  const extension = is400(phone) ? phone_extnum : ''
  return { shown: withExtension(zelPhone(phone), extension, '转'), dialled: withExtension(phone ?? '', extension) }
}

/** "滨江区-江畔路8号" */
export const regionAddress = ({ region_title, address }: Pick<HouseRecord, 'region_title' | 'address'>) =>
  [region_title, address].filter(Boolean).join('-')

/** "3室2厅2卫1衣帽间" */
export const planRooms = ({ shi_title, ting_title, wei_title, yimaojian_title }: HouseTypeRecord) =>
  [shi_title, ting_title, wei_title, yimaojian_title].join('')

/** A floor plan's sale status, then its features. */
export const planTags = (plan: HouseTypeRecord) => [
  ...tag(plan.cate_status_title, plan.cate_status_color),
  ...tagsOf(plan.hxts && plan.hxts_title),
]
