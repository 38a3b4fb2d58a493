import type { Flag, Numeric } from '../types'
import type { Located } from './parts'

/** The average home price and the number of homes sold in one month. Without `region`, this is for the whole city. */
export interface MonthPriceRecord {
  year: Numeric
  month: Numeric
  price?: Numeric
  region?: string
  region_title?: string
  /** The number of new homes that were sold in the month. */
  putongzhuzhai_deal_count?: Numeric
  /** The average price of the new homes that were sold in the month, in yuan per ㎡. */
  putongzhuzhai_deal_dj?: Numeric
  /** The total floor area of the new homes that were sold in the month, in ㎡. */
  putongzhuzhai_deal_mj?: Numeric
}

export interface RegionPriceRecord {
  id: number
  title: string
  price_dj?: Numeric
  /** The number of new-home projects or resale listings in the district, depending on the request. */
  count?: Numeric
  /** The change of the district's average price since the previous month, in percent. */
  ratio?: Numeric
}

/** An estimate of the value of a home, with the data from which it was calculated. */
export interface AssessRecord {
  community_title?: string
  /** The estimated value of the home, in yuan. */
  assess?: Numeric
  mj?: Numeric
  shi?: string
  ting?: string
  wei?: string
  cx?: string
}

/** A plot of land that the city sells, for example at an auction. */
export interface LandParcelRecord extends Located {
  id: number
  title?: string
  /** The corners of the plot on the map, each as "longitude,latitude", such as "120.1,30.2|120.3,30.2|120.3,30.1". */
  polyline?: string
  /** The URL of a panorama of the plot, a picture in which the user can look around. */
  code_vr?: string
  /** Whether the plot has been sold, as a key such as "yichengjiao" (sold). */
  jieguo?: string
  jieguo_title?: string
  /** What the plot is planned for, such as "住宅用地" (homes). */
  yongtu_title?: string
  /** How the city sells the plot, such as "拍卖" (at an auction). */
  type_title?: string
  /** The price at which the bidding for the plot starts, in 万 (10,000 yuan). */
  qishijia?: Numeric
  /** The price for each ㎡ of the plot, in 万 (10,000 yuan). */
  dj?: Numeric
  /** The price at which the plot was sold, in 万 (10,000 yuan). */
  chengjiaojia?: Numeric
  /** How much the final price of the plot is above the starting price, in percent. */
  yjl?: Numeric
  /** The price of the plot, divided by the floor area that the buyer may build on it, in yuan per ㎡. */
  lmj?: Numeric
  /** The area of the whole plot, in ㎡. */
  mj?: Numeric
  /** The part of the plot on which the buyer may build, in ㎡. */
  mj_user?: Numeric
  /** The total floor area of the buildings that are planned on the plot, in ㎡. */
  mj_build?: Numeric
  /** The part of the plot that the buyer must give to the public, for example for a road, in ㎡. */
  mj_dai?: Numeric
  /** The plot ratio: the total floor area of the planned buildings, divided by the area of the plot. */
  rjl?: Numeric
  /** The green ratio: the share of the plot that must be covered by plants. The server sends a string such as "30%". */
  lhl?: string
  /** The building density: the share of the plot that buildings cover. The server sends a string such as "25%". */
  jzmd?: string
  /** The share of the planned buildings that will be shops and other businesses. The server sends a string such as "20%". */
  shop_rate?: string
  /** The number of years for which the buyer may use the plot. */
  cqnx?: Numeric
  /** The surroundings of the plot, such as a road in the north and a school in the east, as text. */
  content?: string
  /** The name of the winning bidder, who has bought the plot. */
  danwei?: string
  date_start?: string
  date_end?: string
  date_jingmai?: string
  date_chengjiao?: string
  trading_place?: string
  /** The deposit that a bidder must pay before they can bid for the plot, in 万 (10,000 yuan). */
  baozheng?: Numeric
  /** The minimum amount by which a new bid for the plot must be higher, such as "100万元" (1 million yuan). */
  fudu?: string
  /** The number of a certificate that allows a bidder to bid. The server does not say whose certificate it is. */
  zhenghao?: string
  beizhu?: string
}

/** The totals of the plots that the city has sold. All areas are in ㎡. */
export interface LandTotalsRecord {
  /** The number of plots. */
  deal?: Numeric
  /** The total price in 万 (10,000 yuan). */
  price?: Numeric
  /** The total area. */
  mj?: Numeric
  /** The area for homes. */
  zhu_mj?: Numeric
  /** The area for businesses. */
  shang_mj?: Numeric
  /** The area for industry. */
  gong_mj?: Numeric
}

/**
 * Figures on a month's land sales. Those with "deal" are about the plots that were sold, those with "total" about all
 * plots that were offered.
 */
export type LandFigure = 'deal' | 'deal_mj' | 'deal_dj' | 'deal_loumianjia' | 'total' | 'total_mj'

/** Last month's figures on land sales. Those with `_ratio` are the changes since the month before, in percent. */
export type LandMonthFigures = Partial<Record<LandFigure | `${LandFigure}_ratio`, Numeric>>

export interface LandMonthRecord {
  month: string
  deal_count: Numeric
  deal_mj: Numeric
}

/** Totals of the pre-sale certificates of a year or a month. */
export interface PresaleFigures {
  /** For the request `stat-year`, the number of certificates. For `stat-month`, the number of homes and other units. */
  count?: Numeric
  /** The total floor area, in ㎡. */
  area?: Numeric
  /** The number of homes. */
  zzts?: Numeric
  /** The number of other units, such as shops. */
  fzzts?: Numeric
}

type PresaleSum = `sum_${'ys_ts' | 'zj_mj' | 'zz_ts' | 'zz_mj' | 'fzz_ts' | 'fzz_mj'}`

export type PresaleMonthRecord = { month: string } & Record<PresaleSum, Numeric>

/** A document with information for home buyers. It contains either a text or a single picture. */
export interface HouseMaterialRecord {
  id: number
  title: string
  large_image?: string
  is_single_image?: Flag
  publish_at?: string
  /** The text of the document, as HTML. */
  content?: string
}
