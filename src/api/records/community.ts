import type { Flag, Numeric } from '../types'
import type { SaleRecord } from './listing'
import type { AroundRecord, Contestant, Label, Located, Picture, Rooms } from './parts'
import type { PersonRecord, ShopRecord } from './person'

/** The average price of a month. Listing pages use `dj` and `date_add`, the community's page uses the other fields. */
export interface PricePoint {
  dj: Numeric
  date_add: string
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

  /** The average price of resale homes, in yuan per ㎡. */
  dj?: Numeric
  /** The change of the average price, in percent. */
  ratio?: Numeric
  /** The average monthly rent in yuan. */
  zj?: Numeric
  houses_price?: PricePoint[]
  sales_on_count?: number
  rents_on_count?: number
  /** The resale listings that have been sold in this community. */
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
  /** The land area in ㎡. */
  zdmj?: Numeric
  /** The floor area of all buildings in ㎡. */
  jzmj?: Numeric
  /** The property management fee, as text. */
  wyf?: string
  /** The name of the property management company. */
  wygs?: string
  /** The address of the property management company. */
  wydz?: string
  developer?: string
  /** The green ratio: the share of the land that is planted. */
  lhl?: Numeric
  /** The plot ratio: the floor area of all buildings divided by the land area. */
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

/** A photo or a floor plan of a community. Its URL is either in `image_url` or in `thumb`. */
export interface CommunityPictureRecord {
  image_url?: string
  thumb?: string
}
