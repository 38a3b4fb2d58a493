import type { Flag, Numeric } from '../types'
import type { SaleRecord } from './listing'
import type { AroundRecord, Contestant, Label, Located, Picture, Rooms } from './parts'
import type { PersonRecord, ShopRecord } from './person'

/** A month's average price. A listing's page reads the first pair, the community's own page the rest. */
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
  /** Rich text. */
  content?: string
  is_bookmark?: Flag
  user_id?: number
  user?: PersonRecord
  agents?: ShopRecord[]
  avg_score?: Numeric

  /** Average resale price in yuan for a ㎡, and its change in percent. */
  dj?: Numeric
  ratio?: Numeric
  /** Average rent in yuan a month. */
  zj?: Numeric
  houses_price?: PricePoint[]
  sales_on_count?: number
  rents_on_count?: number
  /** The deals closed here. */
  sales?: SaleRecord[]
  houses_type?: (Picture & Rooms & { yimaojian_title?: string; mj?: Numeric })[]
  around?: AroundRecord[]
  /** Bus and metro lines. */
  jtxl?: string

  cate_type_title?: string
  office_level_title?: string
  office_type_title?: string
  shop_type_title?: string
  shop_hy_title?: Label[]
  /** Year built. */
  jznd?: Numeric
  buildnum?: Numeric
  /** Households. */
  xqhs?: Numeric
  /** Land area and floor area, in ㎡. */
  zdmj?: Numeric
  jzmj?: Numeric
  /** Property fee, the managing company and its address. */
  wyf?: string
  wygs?: string
  wydz?: string
  developer?: string
  /** Green ratio and plot ratio. */
  lhl?: Numeric
  rjl?: Numeric
  bayarea?: Numeric
  layerheight?: Numeric
  layerarea?: Numeric
  wateringmodes_title?: string
  powersystem_title?: string
  parking_spot?: string
  /** School district. */
  xqss?: string
  liftnum?: Numeric
}

/** A photo or a floor plan of a community. It has one of the two addresses. */
export interface CommunityPictureRecord {
  image_url?: string
  thumb?: string
}
