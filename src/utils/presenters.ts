/** Formats the prices, areas and addresses of records. */
import type { Numeric } from '@/api'
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import type { ListingRecord, ListingType } from '@/api/records/listing'
import type { SpecialRoomRecord } from '@/api/records/offer'
import { htmlToText } from './html'
import { roundToFen } from './money'

/** A price or an area, split into the parts that are styled differently: "均价", "18500" and "元/㎡". */
export interface Quantity {
  type?: string
  amount: string
  unit?: string
}

type Amount = Numeric | undefined

/** The unit square metre as the single character "㎡", which most pages use. */
export const SQM = '㎡'
/** The unit square metre as two characters, "m" and "²". Some charts and maps use it instead of the character "㎡". */
export const M2 = 'm²'

/** Returns an amount with its unit. If the amount is 0 or missing, returns the text `missing` without a unit. */
export const quantity = (amount: Amount, unit: string | undefined, missing: string): Quantity =>
  amount && Number(amount) !== 0 ? { amount: String(amount), unit } : { amount: missing }

/** Removes the zeros that databases add to a price: "404.00" becomes "404", and "404.50" becomes "404.5". */
export const withoutZeros = (price: Amount): Amount =>
  typeof price === 'string' && /^\d+\.\d+$/.test(price) ? String(Number(price)) : price

export const inWords = ({ type = '', amount, unit = '' }: Quantity) => type + amount + unit

/** Formats an area that is always in ㎡: the area of a residential community, a floor plan or a home in a project. */
export const squareMetres = (mj: Amount, missing = '-') => quantity(mj, SQM, missing)

/** Formats a price in yuan per ㎡. */
export const unitPrice = (dj: Amount, missing = '-') => quantity(withoutZeros(dj), `元/${SQM}`, missing)

/** Replaces the single character "㎡" with the two characters "m²", for example on maps. */
export const inTwoSigns = (text: string) => text.replace(SQM, M2)

/* Functions for new-home projects */

export type HousePriced = Pick<HouseRecord, 'dj' | 'dj_type_title' | 'dj_unit_title'>

/** Whether each home of the project has its own price. In that case, the server sends 1 as the project's price. */
const differsByHome = (dj: Amount) => Number(dj) === 1

/** Returns a project's price. Its `amount` can be a text, such as "待定" (not known yet). */
export function housePrice({ dj, dj_type_title, dj_unit_title }: HousePriced): Quantity {
  if (differsByHome(dj)) return { amount: '一房一价' }
  return { type: Number(dj) > 0 ? dj_type_title : '', ...quantity(withoutZeros(dj), dj_unit_title, '待定') }
}

/** Returns a project's price without its label `dj_type_title`, such as "均价" (average price). */
export function plainHousePrice({ dj, dj_unit_title }: HousePriced): Quantity {
  return housePrice({ dj, dj_unit_title: dj_unit_title || `元/${SQM}` })
}

type Spacious = Pick<HouseRecord, 'min_mj' | 'max_mj'>

/** Returns the smallest and the largest home area in a project, in ㎡: "89-143". Empty if the areas are not known. */
export const houseSpan = ({ min_mj, max_mj }: Spacious) =>
  [...new Set([min_mj, max_mj].map(Number).filter(Boolean))].join('-')

/** Returns the smallest and the largest home area in a project, with the unit: "89-143㎡". */
export const houseArea = (house: Spacious) => houseSpan(house) && `${houseSpan(house)}${SQM}`

/** Returns the smallest and the largest home area in a project, with a label and the unit: "建面89-143㎡". */
export const builtArea = (house: Spacious) => houseSpan(house) && `建面${houseArea(house)}`

/** Returns a project's region and address: "滨江区-江畔路8号". */
export const housePlace = ({ region_title, address }: Pick<HouseRecord, 'region_title' | 'address'>) =>
  [region_title, address].filter(Boolean).join('-')

/* Functions for floor plans */

type Plan = Pick<HouseTypeRecord, 'dj' | 'mj'>

export const planPrice = ({ dj }: Plan): Quantity => (differsByHome(dj) ? housePrice({ dj }) : unitPrice(dj, '待定'))

/** Returns the total price of a home with this floor plan, in yuan, or 0 if the price is missing or differs by home. */
export const planTotal = ({ dj, mj }: Plan) => (differsByHome(dj) ? 0 : Number(dj) * Number(mj) || 0)

/** Returns a floor plan's area with a label: "建面约89㎡". */
export const planArea = ({ mj }: Pick<HouseTypeRecord, 'mj'>) => `建面约${inWords(squareMetres(mj))}`

/* Functions for single homes that a project sells at a special price */

export const specialPrice = ({ zj }: Pick<SpecialRoomRecord, 'zj'>, missing = '待定') =>
  quantity(withoutZeros(zj), '万', missing)

export const specialCardPrice = ({ zj }: Pick<SpecialRoomRecord, 'zj'>) => quantity(withoutZeros(zj), '万/套', '待定')

/* Functions for resale and rental listings */

type ListingUnits = Pick<ListingRecord, 'mj_unit_title'> & { zj_unit_title?: string }
type ListingPriced = ListingUnits & { zj?: Amount }

/** Returns the unit of a listing's area: "㎡", or for land possibly another one, such as "亩". */
const areaUnit = ({ mj_unit_title }: ListingUnits) => (mj_unit_title ? htmlToText(mj_unit_title) : SQM)

/** The units of a listing's price, `zj`, and of its price per area, `dj`. */
const UNITS: Record<ListingType, Record<'zj' | 'dj', (listing: ListingUnits) => string | undefined>> = {
  sales: { zj: () => '万', dj: (land) => `元/${areaUnit(land)}` },
  // Do not show the `dj` of a rental. It is wrong, because forms calculate it with the formula for sale prices.
  rents: { zj: ({ zj_unit_title }) => zj_unit_title, dj: () => undefined },
}

/** Returns a listing's sale price or its rent. */
export const listingPrice = (listing: ListingPriced, market: ListingType, missing = '面议') =>
  quantity(withoutZeros(listing.zj), UNITS[market].zj(listing), missing)

/** Returns a listing's price per unit of its area, for example per ㎡. */
export function listingUnitPrice(listing: ListingUnits & { dj?: Amount }, market: ListingType, missing = '-') {
  const unit = UNITS[market].dj(listing)
  const price = quantity(unit && withoutZeros(listing.dj), unit, missing)
  const isLarge = Number(price.amount) >= 10_000 && areaUnit(listing) === '亩'
  return isLarge ? { amount: String(roundToFen(Number(price.amount) / 10_000)), unit: `万${unit}` } : price
}

/** Returns the price of one of the user's own listings. A rent is per month or, for an office, per ㎡ and month. */
export const managedPrice = ({ cate_type, ...priced }: ListingPriced & { cate_type?: string }, market: ListingType) =>
  listingPrice({ zj_unit_title: cate_type === 'rent_xiezilou' ? `元/${SQM}/月` : '元/月', ...priced }, market, '待定')

export const listingArea = (listing: ListingUnits & { mj?: Amount }, missing = '-') =>
  quantity(listing.mj, areaUnit(listing), missing)
