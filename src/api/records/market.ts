import type { Flag, Numeric } from '../types'

/** The prices and deals of one month in one region; a row without a region is the whole city's. */
export interface MonthPriceRecord {
  year: Numeric
  month: Numeric
  price?: Numeric
  region?: string
  region_title?: string
  /** The deals in ordinary homes: their number, average unit price and area. */
  putongzhuzhai_deal_count?: Numeric
  putongzhuzhai_deal_dj?: Numeric
  putongzhuzhai_deal_mj?: Numeric
}

export interface RegionPriceRecord {
  id: number
  title: string
  price_dj?: Numeric
  /** The projects or listings on offer. */
  count?: Numeric
  /** The change on the month before, in percent. */
  ratio?: Numeric
}

/** What a home is worth, with the facts that it was valued by. */
export interface AssessRecord {
  community_title?: string
  /** In yuan. */
  assess?: Numeric
  mj?: Numeric
  shi?: string
  ting?: string
  wei?: string
  cx?: string
}

/** A plot that the city sells. Prices are in 万 yuan, areas in ㎡. */
export interface LandParcelRecord {
  id: number
  title?: string
  address?: string
  region?: string
  region_title?: string
  map?: string
  /** The corners of its boundary, joined by "|". */
  polyline?: string
  /** The address of a panorama. */
  code_vr?: string
  /** How the trade stands; "yichengjiao" is a closed deal. */
  jieguo?: string
  jieguo_title?: string
  /** Its planned use, and the form of the transfer. */
  yongtu_title?: string
  type_title?: string
  /** The starting price, the price of a ㎡, and the price of the deal. */
  qishijia?: Numeric
  dj?: Numeric
  chengjiaojia?: Numeric
  /** The premium in percent, and the yuan for a ㎡ of floor. */
  yjl?: Numeric
  lmj?: Numeric
  /** The whole area, that to build on, that of the planned floors, and that ceded for public use. */
  mj?: Numeric
  mj_user?: Numeric
  mj_build?: Numeric
  mj_dai?: Numeric
  /** Plot ratio, green ratio, building density and commercial share. */
  rjl?: Numeric
  lhl?: Numeric
  jzmd?: Numeric
  shop_rate?: Numeric
  /** The years of the grant. */
  cqnx?: Numeric
  /** What it borders on. */
  content?: string
  /** The winning bidder. */
  danwei?: string
  date_start?: string
  date_end?: string
  date_jingmai?: string
  date_chengjiao?: string
  trading_place?: string
  /** The deposit, the least step of a bid, and the bidder's certificate. */
  baozheng?: Numeric
  fudu?: string
  zhenghao?: string
  beizhu?: string
}

/** All closed deals: their number, their area (whole, residential, commercial, industrial) and their amount. */
export type LandTotalsRecord = Partial<Record<'deal' | 'mj' | 'zhu_mj' | 'shang_mj' | 'gong_mj' | 'price', Numeric>>

/** The "deal" ones are of what was sold, the "total" ones of what was offered. */
export type LandFigure = 'deal' | 'deal_mj' | 'deal_dj' | 'deal_loumianjia' | 'total' | 'total_mj'

/** Last month's figures, each with its change in percent. */
export type LandMonthFigures = Partial<Record<LandFigure | `${LandFigure}_ratio`, Numeric>>

export interface LandMonthRecord {
  month: string
  deal_count: Numeric
  deal_mj: Numeric
}

/** Of a year `count` is the certificates, of a month the units. "zz" is residential, "fzz" is not. */
export type PresaleFigures = Partial<Record<'count' | 'area' | 'zzts' | 'fzzts', Numeric>>

type PresaleSum = `sum_${'ys_ts' | 'zj_mj' | 'zz_ts' | 'zz_mj' | 'fzz_ts' | 'fzz_mj'}`

export type PresaleMonthRecord = { month: string } & Record<PresaleSum, Numeric>

/** A reference document for buyers: a text, or one picture. */
export interface HouseMaterialRecord {
  id: number
  title: string
  large_image?: string
  is_single_image?: Flag
  publish_at?: string
  /** Rich text. */
  content?: string
}
