import type { Flag, Numeric } from '../types'
import type { SaleRecord } from './listing'
import type { AroundRecord, Contestant, Label, Located, Picture, Rooms } from './parts'
import type { PersonRecord, ShopRecord } from './person'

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

export interface CommunityRecord extends Located, Contestant {
  id: number
  title: string
  title_alias?: string
  thumb?: string
  created_at?: string
  clicks?: number
  /** The description of the community, as HTML. */
  content?: string
  is_bookmark?: Flag
  user_id?: number
  user?: PersonRecord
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
  buildnum?: Numeric
  /** The number of households in the community. */
  xqhs?: Numeric
  /** The area of the community's land, in ㎡. */
  zdmj?: Numeric
  /** The total floor area of the community's buildings, in ㎡. */
  jzmj?: Numeric
  /** The fee for the management of the community, as text. */
  wyf?: string
  /** The name of the company that manages the community. */
  wygs?: string
  /** The address of the company that manages the community. */
  wydz?: string
  developer?: string
  /** The green ratio: the share of the community's land that is covered by plants, as text, such as "35%". */
  lhl?: string
  /** The plot ratio: the total floor area of the community's buildings, divided by the area of its land. */
  rjl?: Numeric
  bayarea?: Numeric
  layerheight?: Numeric
  layerarea?: Numeric
  wateringmodes_title?: string
  powersystem_title?: string
  parking_spot?: string
  /** The school district to which the community belongs. */
  xqss?: string
  liftnum?: Numeric
}

/** A photo or a floor plan of a community. Depending on the request, its URL is in `image_url` or in `thumb`. */
export interface CommunityPictureRecord {
  image_url?: string
  thumb?: string
}
