import type { Flag, Numeric } from '../types'

/** The average price and the sales of one month in one region. Without a region, they are those of the whole city. */
export interface MonthPriceRecord {
  year: Numeric
  month: Numeric
  price?: Numeric
  region?: string
  region_title?: string
  /** The number of ordinary homes sold. */
  putongzhuzhai_deal_count?: Numeric
  /** The average price of the ordinary homes sold, in yuan per ㎡. */
  putongzhuzhai_deal_dj?: Numeric
  /** The area of the ordinary homes sold, in ㎡. */
  putongzhuzhai_deal_mj?: Numeric
}

export interface RegionPriceRecord {
  id: number
  title: string
  price_dj?: Numeric
  /** The number of projects or listings on offer in the region. */
  count?: Numeric
  /** The change of the average price since the previous month, in percent. */
  ratio?: Numeric
}

/** The estimated value of a home, and the data on which the estimate is based. */
export interface AssessRecord {
  community_title?: string
  /** The estimated value in yuan. */
  assess?: Numeric
  mj?: Numeric
  shi?: string
  ting?: string
  wei?: string
  cx?: string
}

/** A plot of land that the city sells. */
export interface LandParcelRecord {
  id: number
  title?: string
  address?: string
  region?: string
  region_title?: string
  map?: string
  /** The corners of the plot, such as "120.1,30.2|120.3,30.2|120.3,30.1". */
  polyline?: string
  /** The URL of a panorama of the plot. */
  code_vr?: string
  /** The key of the state of the sale, such as "yichengjiao" (sold). */
  jieguo?: string
  jieguo_title?: string
  /** The planned use of the land. */
  yongtu_title?: string
  /** The type of sale, such as "拍卖" (auction). */
  type_title?: string
  /** The starting price in 万 (10,000 yuan). */
  qishijia?: Numeric
  /** The price of a ㎡ of land, in 万 (10,000 yuan). */
  dj?: Numeric
  /** The price at which the land was sold, in 万 (10,000 yuan). */
  chengjiaojia?: Numeric
  /** The difference between the starting price and the final price, in percent. */
  yjl?: Numeric
  /** The price of the land per ㎡ of planned floor area, in yuan. */
  lmj?: Numeric
  /** The area of the whole plot in ㎡. */
  mj?: Numeric
  /** The area on which the buyer may build, in ㎡. */
  mj_user?: Numeric
  /** The floor area of the planned buildings, in ㎡. */
  mj_build?: Numeric
  /** The area that the buyer must give up for public use, in ㎡. */
  mj_dai?: Numeric
  /** The plot ratio: the floor area of all buildings divided by the land area. */
  rjl?: Numeric
  /** The green ratio: the share of the land that is planted. */
  lhl?: Numeric
  /** The building density: the share of the land that is covered by buildings. */
  jzmd?: Numeric
  /** The share of the buildings that is for commercial use. */
  shop_rate?: Numeric
  /** The number of years for which the buyer may use the land. */
  cqnx?: Numeric
  /** What lies next to the plot on each side, such as a road or a school, as text. */
  content?: string
  /** The name of the winning bidder. */
  danwei?: string
  date_start?: string
  date_end?: string
  date_jingmai?: string
  date_chengjiao?: string
  trading_place?: string
  /** The deposit of a bidder in 万 (10,000 yuan). */
  baozheng?: Numeric
  /** The smallest step by which a bid can be raised, such as "100万元". */
  fudu?: string
  /** The number on the certificate that allows a bidder to take part. */
  zhenghao?: string
  beizhu?: string
}

/**
 * The totals of all land sales: the number of plots (`deal`), their area in ㎡ (`mj`), its residential, commercial and
 * industrial parts (`zhu_mj`, `shang_mj`, `gong_mj`), and their price in 万 (`price`).
 */
export type LandTotalsRecord = Partial<Record<'deal' | 'mj' | 'zhu_mj' | 'shang_mj' | 'gong_mj' | 'price', Numeric>>

/** The monthly figures on land sales. "deal" is about the plots sold, "total" about the plots on offer. */
export type LandFigure = 'deal' | 'deal_mj' | 'deal_dj' | 'deal_loumianjia' | 'total' | 'total_mj'

/** Last month's figures on land sales. A key with the suffix `_ratio` has the change in percent. */
export type LandMonthFigures = Partial<Record<LandFigure | `${LandFigure}_ratio`, Numeric>>

export interface LandMonthRecord {
  month: string
  deal_count: Numeric
  deal_mj: Numeric
}

/**
 * Figures on the pre-sale certificates of a year or a month: the floor area in ㎡ (`area`), the number of homes (`zzts`)
 * and of other units (`fzzts`). For a year, `count` is the number of certificates. For a month, it is the number of all
 * homes and other units.
 */
export type PresaleFigures = Partial<Record<'count' | 'area' | 'zzts' | 'fzzts', Numeric>>

type PresaleSum = `sum_${'ys_ts' | 'zj_mj' | 'zz_ts' | 'zz_mj' | 'fzz_ts' | 'fzz_mj'}`

export type PresaleMonthRecord = { month: string } & Record<PresaleSum, Numeric>

/** A reference document for home buyers. It is either a text or a single picture. */
export interface HouseMaterialRecord {
  id: number
  title: string
  large_image?: string
  is_single_image?: Flag
  publish_at?: string
  /** The text of the document, as HTML. */
  content?: string
}
