import type { Flag, Numeric } from '../types'
import type { SaleRecord } from './listing'
import type { AroundRecord, Contestant, Described, Estate, Label, Located, Picture, Rooms } from './parts'
import type { Owned, ShopRecord } from './person'

/**
 * The average home price in a community in one month. The response for a listing contains the price as `dj` and the
 * month as `date_add`. The response for a community contains `year`, `month` and `price` instead.
 */
export interface PricePoint {
  dj?: Numeric
  date_add?: string
  year?: Numeric
  month?: Numeric
  price?: Numeric
}

export interface CommunityRecord extends Described, Owned, Estate, Located, Contestant {
  title_alias?: string
  created_at?: string
  is_bookmark?: Flag
  agents?: ShopRecord[]
  avg_score?: Numeric

  /** The average price of resale homes in this community, in yuan per ㎡. */
  dj?: Numeric
  /** The latest change of the average price `dj`, in percent. It is negative if the price has fallen. */
  ratio?: Numeric
  /** The average monthly rent of a home in this community, in yuan. */
  zj?: Numeric
  houses_price?: PricePoint[]
  sales_on_count?: number
  rents_on_count?: number
  /** The listings of homes in this community that are already sold. */
  sales?: SaleRecord[]
  houses_type?: (Picture & Rooms & { yimaojian_title?: string; mj?: Numeric })[]
  around?: AroundRecord[]
  /** The bus and metro lines near the community, as text. */
  jtxl?: string

  cate_type_title?: string
  office_level_title?: string
  office_type_title?: string
  shop_type_title?: string
  shop_hy_title?: Label[]
  /** The year in which the community was built. */
  jznd?: Numeric
  /** The address of the company that manages the community. */
  wydz?: string
  developer?: string
  bayarea?: Numeric
  layerarea?: Numeric
  wateringmodes_title?: string
  powersystem_title?: string
  /** The school district to which the community belongs. */
  xqss?: string
}

/** A photo or a floor plan of a community. Depending on the request, its URL is in `image_url` or in `thumb`. */
export interface CommunityPictureRecord {
  image_url?: string
  thumb?: string
}
