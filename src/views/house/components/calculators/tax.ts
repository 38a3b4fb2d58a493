/** The taxes and fees of buying a home. */
import { resultOf, type CalculatorResult } from './result'

/* The rates by law, in percent. */

/** The largest area with the lower deed tax, in ㎡ (财政部 税务总局 住房城乡建设部公告2024年第16号). */
const LARGEST_SMALL_HOME = 140
/** The lower and the higher deed tax. */
const DEED_TAX = { 首次购房: [1, 1.5], 二套房: [1, 2], 三套及以上: [3, 3] } as const
/** The value-added tax on a home held for less than two years, with 6 % surcharges (财政部 税务总局公告2025年第17号). */
const VALUE_ADDED_TAX = 3 * 1.06
/** The income tax: on the price, or on the seller's profit. Sellers of their only home pay none after five years. */
const INCOME_TAX = { 总价: 1, 差价: 20 }
/** The fee for land that the state has allocated without payment. */
const LAND_FEE = 1

export const taoshuTypeData = ['首次购房', '二套房', '三套及以上'] as const
export const calculateTypeData = ['总价', '差价'] as const
export const heldData = ['满5年唯一', '满2年', '不满2年'] as const
export const houseTypeData = ['出让', '划拨'] as const

export interface Purchase {
  /** The area in ㎡, and the price per ㎡ in yuan. */
  mj: number
  dj: number
  /** Whether the buyer purchases their first, second or a further home. */
  taoshu: (typeof taoshuTypeData)[number]
}

export interface Resale extends Purchase {
  /** The basis of the income tax: the price, or the profit since `yj`, the former price in 万. */
  base: (typeof calculateTypeData)[number]
  yj: number
  held: (typeof heldData)[number]
  land: (typeof houseTypeData)[number]
}

type Settings = Partial<Record<string, unknown>>

const [GREEN, BLUE, YELLOW, PURPLE] = ['#BAE796', '#00B6F1', '#FFFA59', '#C06EFF']

const percentOf = (yuan: number, percent: number) => (yuan * percent) / 100

function certificateFee(settings: Settings) {
  const fee = Number.parseFloat(String(settings['other.rate_tenure']))
  return Number.isNaN(fee) ? 80 : fee
}

/** Returns the deed tax. */
function getQiShui({ mj, dj, taoshu }: Purchase) {
  const [lower, higher] = DEED_TAX[taoshu]
  return percentOf(dj * mj, mj > LARGEST_SMALL_HOME ? higher : lower)
}

export function newHomeTaxes(home: Purchase, settings: Settings): CalculatorResult {
  const [price, deed, fee] = [home.dj * home.mj, getQiShui(home), certificateFee(settings)]
  const percent = Number(settings['other.rate_repair'])
  const repair = percent ? percentOf(price, percent) : home.dj * (Number(settings['other.rate_repair_mj']) || 0)
  const total = fee + deed + repair
  const amounts = [
    { name: '房屋总价(元)', yuan: price },
    { name: '购房契税(元)', yuan: deed, color: GREEN },
    { name: '工本费(元)', yuan: fee },
    { name: '维修基金(元)', yuan: repair, color: BLUE },
    { name: '税金总额(元)', yuan: total },
  ]
  return resultOf('税金', total, amounts, 3)
}

/** Returns the income tax. A sale at a loss is not taxed. */
function incomeTax({ held, base, yj }: Resale, price: number) {
  if (held === '满5年唯一') return 0
  const taxed = base === '总价' ? price : Math.max(0, price - yj * 10_000)
  return percentOf(taxed, INCOME_TAX[base])
}

export function resaleTaxes(home: Resale, settings: Settings): CalculatorResult {
  const [price, deed, fee] = [home.dj * home.mj, getQiShui(home), certificateFee(settings)]
  const isAllocated = home.land === '划拨'
  const income = incomeTax(home, price)
  const valueAdded = home.held === '不满2年' ? percentOf(price, VALUE_ADDED_TAX) : 0
  const land = isAllocated ? percentOf(price, LAND_FEE) : 0
  const total = deed + income + valueAdded + land + fee
  const amounts = [
    { name: '房屋总价(元)', yuan: price },
    { name: '工本费(元)', yuan: fee },
    { name: '购房契税(元)', yuan: deed, color: GREEN },
    { name: '个人所得税(元)', yuan: income, color: YELLOW },
    { name: '增值税(元)', yuan: valueAdded, color: BLUE },
    ...(isAllocated ? [{ name: '土地出让金', yuan: land, color: PURPLE }] : []),
    { name: '税金总额(元)', yuan: total },
  ]
  return resultOf('税金', total, amounts, 3)
}
