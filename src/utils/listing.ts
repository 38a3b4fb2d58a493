/** Texts and figures of a resale or rental listing, for pages, cards and posters. */
import type { ListingType, ManagedListingRecord, RentRecord, SaleRecord } from '@/api/records/listing'
import type { RoomKind, Rooms } from '@/api/records/parts'
import { isOff } from '@/api/switches'
import type { RouteName } from '@/runtime'
import { sequential } from './format'
import { roundToFen } from './money'
import {
  inWords,
  listingArea,
  listingPrice,
  listingUnitPrice,
  quantity,
  type Quantity,
  withoutZeros,
} from './presenters'
import { hasPassed } from './time'

/**
 * A resale or a rental listing. The type combines the fields of both, so some are always undefined. For example, a
 * resale listing has no `transfer_fee`.
 */
export type Listing = SaleRecord & RentRecord

export type Category = 'dwelling' | 'office' | 'shop' | 'land' | 'parking' | 'plant' | 'warehouse'

/** A key figure of a record, such as its price, or an icon that opens another page. */
export interface DetailInfoTileRecord {
  title: string
  /** The figure, or a text such as "3室2厅". If `url` is set, the name of the icon. */
  value: number | string
  unit?: string
  tips?: string
  /** The page that a tap on the icon opens. Only set for an icon. */
  url?: RouteName
}

const COMMERCIAL: Record<ListingType, Partial<Record<string, Category>>> = {
  sales: {
    sale_xzl: 'office',
    sale_sp: 'shop',
    sale_tudi: 'land',
    sale_park: 'parking',
    sale_plant: 'plant',
    sale_store: 'warehouse',
  },
  rents: {
    rent_xiezilou: 'office',
    rent_shangpu: 'shop',
    rent_tudi: 'land',
    rent_park: 'parking',
    rent_plant: 'plant',
    rent_store: 'warehouse',
  },
}

export const categoryOf = (listing: Listing, market: ListingType): Category =>
  COMMERCIAL[market][listing.cate_type ?? ''] ?? 'dwelling'

export const is_business = (listing: Listing, market: ListingType) => categoryOf(listing, market) !== 'dwelling'

export const isTransfer = (listing: Listing) => listing.flow_type === 'flow_type_zhuanrang'

/** Returns 0 for an active listing, 1 for one that is sold or rented out, and 2 for one that was withdrawn. */
export function is_valid_data({ date_deal, is_valid }: Listing): 0 | 1 | 2 {
  if (date_deal) return 1
  return is_valid && is_valid !== '0' ? 0 : 2
}

/** Returns why one of the user's own listings is not visible to the public; undefined if it is visible. */
export function hindranceOf({ checked, date_deal, date_valid }: ManagedListingRecord) {
  if (isOff(checked)) return '未审核'
  if (date_deal) return '已成交'
  return hasPassed(date_valid) ? '未上架' : undefined
}

/** Returns why a listing is no longer available; undefined if it is available, or if the server does not say. */
export function whyGone({ date_deal, is_valid }: Pick<Listing, 'date_deal' | 'is_valid'>) {
  if (date_deal) return '已成交'
  return isOff(is_valid) ? '已下架' : undefined
}

export const ROOM_KINDS: readonly RoomKind[] = ['shi', 'ting', 'wei', 'chu', 'yangtai']

/** Joins a home's room counts in the given order: "3室2厅". Leaves out missing ones. */
export const joinRooms = (rooms: Rooms, ...order: RoomKind[]) =>
  order.map((room) => rooms[`${room}_title`] ?? '').join('')

/** Returns a listing's room counts and its area: "3室2厅2卫118㎡". */
export const roomText = (listing: Listing) =>
  joinRooms(listing, 'shi', 'ting', 'wei') + inWords(listingArea(listing, ''))

export const CALCULATOR: DetailInfoTileRecord = {
  title: '房贷计算',
  value: 'iconcalculator',
  url: 'housesCalculateCalculate',
}

export const figure = (title: string, { amount, unit = '' }: Quantity, tips?: string): DetailInfoTileRecord => ({
  title,
  value: amount,
  unit,
  tips,
})

function secondFigure(listing: Listing, market: ListingType): DetailInfoTileRecord {
  const category = categoryOf(listing, market)
  if (category === 'dwelling') return { title: '房屋户型', value: joinRooms(listing, 'shi', 'ting'), unit: '' }
  if (market === 'rents') {
    return isTransfer(listing)
      ? figure('转让费', quantity(withoutZeros(listing.transfer_fee), '万', '无'))
      : figure('起租期', quantity(listing.qzq, '个月', '-'))
  }
  return category === 'land'
    ? { title: '土地用途', value: listing.land_use_title || '-', unit: '' }
    : figure('单价', listingUnitPrice(listing, market, '暂无'))
}

/** Returns the three key figures for a listing's page and poster. */
export const detailInfoListData = (listing: Listing, market: ListingType): DetailInfoTileRecord[] => [
  figure(market === 'sales' ? '房屋售价' : '出租价格', listingPrice(listing, market)),
  secondFigure(listing, market),
  figure('建筑面积', listingArea(listing)),
]

interface LoanTerms {
  /** The interest rate, in percent per year. */
  rate: number
  /** The down payment, in tenths of the price: 3 means 30%. */
  tenths: number
}

/** Returns the monthly instalment of a loan over thirty years, in yuan. `rate` is in percent per year. */
export function monthlyPayment(loan: number, rate: number): number {
  const monthlyRate = rate / 1200
  return Math.trunc((monthlyRate / (1 - (1 + monthlyRate) ** -360)) * loan)
}

/**
 * Describes the down payment for a listing that is for sale. If the listing does not contain it, the text has an
 * estimated down payment and the monthly instalment for the rest of the price. Empty for shops, offices, land and the
 * like, because banks give no home loans for them.
 */
export function yuegongComputer(listing: Listing, terms?: LoanTerms): string {
  const { down_payment, zj } = listing
  if (Number(down_payment) > 0) return `首付约${down_payment}%起`
  const price = Number(zj)
  if (!price || !terms || is_business(listing, 'sales')) return ''
  const monthly = monthlyPayment(price * 1000 * (10 - terms.tenths), terms.rate)
  const down = (price * terms.tenths) / 10
  return Number.isFinite(monthly) ? `首付约${Math.trunc(down) || roundToFen(down)}万，月供约${monthly}元` : ''
}

/**
 * Returns chart data with the last six monthly prices in the listing's residential community, and the latest monthly
 * change in percent.
 */
export function chartDataReload({ community }: Listing) {
  const points = community?.houses_price?.slice(-6) ?? []
  return {
    chartData: { categories: points.map((point) => point.date_add ?? ''), data: points.map((point) => point.dj ?? 0) },
    monthTendency: sequential(points.at(-1)?.dj, points.at(-2)?.dj),
  }
}
