/**
 * How the price, the area and the place of a record read, wherever they show. Each kind of record has one way; a form
 * of it that only some pages want stands beside it under a name of its own, and `missing` is what a page says without
 * one.
 */
import type { Numeric } from '@/api'
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import type { SpecialRoomRecord } from '@/api/records/offer'
import { htmlToText } from './html'
import { toFen } from './money'

/** A price or an area in the parts that are drawn differently: "均价", "18500", "元/㎡". */
export interface Quantity {
  type?: string
  amount: string
  unit?: string
}

type Amount = Numeric | undefined

/** The square metre in one sign and in two: each page keeps to its own. */
export const SQM = '㎡'
export const M2 = 'm²'

/** An amount with its unit, or `missing` alone while there is none. */
export const quantity = (amount: Amount, unit: string | undefined, missing: string): Quantity =>
  amount && Number(amount) !== 0 ? { amount: String(amount), unit } : { amount: missing }

export const inWords = ({ type = '', amount, unit = '' }: Quantity) => type + amount + unit

/** The area of a record that is always measured in ㎡: a community, a floor plan, a room. */
export const squareMetres = (mj: Amount, missing = '-') => quantity(mj, SQM, missing)

/** The yuan for a ㎡ of such a record. */
export const unitPrice = (dj: Amount, missing = '-') => quantity(dj, `元/${SQM}`, missing)

/** On maps, in drawn pictures and in the text of a sheet "㎡" is written in two signs. */
export const inTwoSigns = (text: string) => text.replace(SQM, M2)

/* A new-home project */

export type HousePriced = Pick<HouseRecord, 'dj' | 'dj_type_title' | 'dj_unit_title'>

/** A price of 1 means that every room has its own. */
const isPerRoom = (dj: Amount) => Number(dj) === 1

/** "均价18500元/㎡", "一房一价" or "待定". */
export function housePrice({ dj, dj_type_title, dj_unit_title }: HousePriced): Quantity {
  if (isPerRoom(dj)) return { amount: '一房一价' }
  return { type: Number(dj) > 0 ? dj_type_title : '', ...quantity(dj, dj_unit_title, '待定') }
}

/** Where the kind of price isn't told: "18500元/㎡". */
export function plainHousePrice({ dj, dj_unit_title }: HousePriced): Quantity {
  return housePrice({ dj, dj_unit_title: dj_unit_title || `元/${SQM}` })
}

type Spacious = Pick<HouseRecord, 'min_mj' | 'max_mj'>

/** "89-143", in ㎡; empty while the floor plans are not known. */
export const houseSpan = ({ min_mj, max_mj }: Spacious) =>
  [...new Set([min_mj, max_mj].map(Number).filter(Boolean))].join('-')

/** "89-143㎡" */
export const houseArea = (house: Spacious) => houseSpan(house) && `${houseSpan(house)}${SQM}`

/** "建面89-143㎡" */
export const builtArea = (house: Spacious) => houseSpan(house) && `建面${houseArea(house)}`

/** "滨江区-江畔路8号" */
export const housePlace = ({ region_title, address }: Pick<HouseRecord, 'region_title' | 'address'>) =>
  [region_title, address].filter(Boolean).join('-')

/* A floor plan */

type Plan = Pick<HouseTypeRecord, 'dj' | 'mj'>

export const planPrice = ({ dj }: Plan): Quantity => (isPerRoom(dj) ? housePrice({ dj }) : unitPrice(dj, '待定'))

/** In yuan; 0 while it can't be told. */
export const planTotal = ({ dj, mj }: Plan) => (isPerRoom(dj) ? 0 : Number(dj) * Number(mj) || 0)

/** "建面约89㎡" */
export const planArea = ({ mj }: Pick<HouseTypeRecord, 'mj'>) => `建面约${inWords(squareMetres(mj))}`

/* A room of a project at a special price */

export const specialPrice = ({ zj }: Pick<SpecialRoomRecord, 'zj'>, missing = '待定') => quantity(zj, '万', missing)

/** On its card. */
export const specialCardPrice = ({ zj }: Pick<SpecialRoomRecord, 'zj'>) => quantity(zj, '万/套', '待定')

/* A resale or a rental listing */

type ListingUnits = Pick<ListingRecord, 'mj_unit_title'> & { zj_unit_title?: string }
type ListingPriced = ListingUnits & { zj?: Amount }

/** Land may be measured in a unit of its own. */
const areaUnit = ({ mj_unit_title }: ListingUnits) => (mj_unit_title ? htmlToText(mj_unit_title) : SQM)

/** What `zj` and `dj` are in. A rental's form posts a `dj` too, but that is no price. */
const UNITS: Record<ListingType, Record<'zj' | 'dj', (listing: ListingUnits) => string | undefined>> = {
  sales: { zj: () => '万', dj: (land) => `元/${areaUnit(land)}` },
  rents: { zj: ({ zj_unit_title }) => zj_unit_title, dj: () => undefined },
}

/** "286万", "3000元/月" or "面议". */
export const listingPrice = (listing: ListingPriced, market: ListingType, missing = '面议') =>
  quantity(listing.zj, UNITS[market].zj(listing), missing)

/** What one unit of its area costs: "24500元/㎡", "29万元/亩". */
export function listingUnitPrice(listing: ListingUnits & { dj?: Amount }, market: ListingType, missing = '-') {
  const unit = UNITS[market].dj(listing)
  const price = quantity(unit && listing.dj, unit, missing)
  const isLarge = Number(price.amount) >= 10_000 && areaUnit(listing) === '亩'
  return isLarge ? { amount: String(toFen(Number(price.amount) / 10_000)), unit: `万${unit}` } : price
}

/** For those who manage it. A rent without its unit has the usual one of its kind. */
export const managedPrice = ({ cate_type, ...priced }: ListingPriced & { cate_type?: string }, market: ListingType) =>
  listingPrice({ zj_unit_title: cate_type === 'rent_xiezilou' ? `元/${SQM}/月` : '元/月', ...priced }, market, '待定')

/** "118㎡", "10亩" */
export const listingArea = (listing: ListingUnits & { mj?: Amount }, missing = '-') =>
  quantity(listing.mj, areaUnit(listing), missing)
