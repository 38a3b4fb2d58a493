import type { RentRecord, SaleRecord } from '@/api/records/listing'
import type { Stored } from '../sketching'

/** `Choice` fields contain one option key, `Choices` fields several. */
type Choice =
  | 'shi'
  | 'ting'
  | 'wei'
  | 'chu'
  | 'yangtai'
  | 'cx'
  | 'zxcd'
  | 'fl'
  | 'fwjg'
  | 'zlfs'
  | 'fkfs'
  | 'mj_unit'
  | 'office_level'
  | 'land_use'
  | 'land_source'
  | 'land_status'
  | 'fire_rating'
  | 'plant_new_old'
type Choices =
  | 'fwpt'
  | 'special_label'
  | 'arch'
  | 'tradeal'
  | 'shop_hy'
  | 'traffic_crowd'
  | 'structure'
  | 'floor_material'
  | 'unload'
  | 'unload_device'

/** A resale or rental listing, stored as the publishing forms send it. */
export interface Listing
  extends
    Stored<SaleRecord & RentRecord, 'user' | 'community' | 'is_bookmark' | 'shop_type' | 'special_label'>,
    Partial<Record<Choice, string>>,
    Partial<Record<Choices, string[]>> {
  cate_type: string
  community_title?: string
  /** One key. Only the warehouse forms send several. */
  shop_type?: string | string[]
  /** The landlord and a note. Only the publisher may see them. */
  fd_name?: string
  fd_phone?: string
  fd_note?: string
  /** The owner's entrustment from which the listing was created. */
  entrust_id?: number
  /** The time of the last top promotion, in milliseconds. */
  topped_at?: number
  /** The number of rent-free months. */
  mzq?: number
  /** 0 until it is approved. */
  checked?: number
  /** Whether the owner has cancelled the entrustment. */
  is_withdrawn?: boolean
  /** 1 while its publishing fee is unpaid. */
  is_draft?: number
  /** The promotion plans that were chosen on the one-page form. */
  top_goods_id?: number | ''
  refresh_goods_id?: number | ''
}

export type Market = 'sales' | 'rents'

/** The `cate_type` of each commercial kind. All others are dwellings. */
export const commercialKeys = {
  office: { sales: 'sale_xzl', rents: 'rent_xiezilou' },
  shop: { sales: 'sale_sp', rents: 'rent_shangpu' },
  land: { sales: 'sale_tudi', rents: 'rent_tudi' },
  parking: { sales: 'sale_park', rents: 'rent_park' },
  plant: { sales: 'sale_plant', rents: 'rent_plant' },
  warehouse: { sales: 'sale_store', rents: 'rent_store' },
} as const

export type CommercialKind = keyof typeof commercialKeys

export const kindOf = ({ cate_type }: Listing) =>
  (Object.keys(commercialKeys) as CommercialKind[]).find((kind) =>
    Object.values<string>(commercialKeys[kind]).includes(cate_type),
  ) ?? 'dwelling'

/**
 * Returns why a listing is not on offer, or undefined if it is. Only listings on offer can be found, promoted, viewed
 * and recommended.
 */
export function whyNotOffered({ date_deal, is_draft, checked = 1, is_withdrawn, is_valid }: Listing) {
  if (date_deal) return '该房源已成交'
  if (is_draft) return '该房源尚未支付发布费'
  if (!Number(checked)) return '该房源尚未通过审核'
  if (is_withdrawn) return '业主已撤销委托'
  return Number(is_valid) ? undefined : '该房源已下架'
}

export const isOnOffer = (listing: Listing) => !whyNotOffered(listing)
