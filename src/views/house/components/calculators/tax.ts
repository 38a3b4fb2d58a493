/** The taxes and fees of buying a home. */
import { filterNumber, ringShare, type CalculatorResult } from './result'

export const taoshuTypeData = ['首次购房', '二套房', '三套及以上'] as const
export const calculateTypeData = ['总价', '差价'] as const
export const heldData = ['满5年', '满2年', '不满2年'] as const
export const houseTypeData = ['出让', '划拨'] as const

export interface Purchase {
  /** The area in ㎡, and the yuan that one of them costs. */
  mj: number
  dj: number
  /** Which of the buyer's homes this is. */
  taoshu: (typeof taoshuTypeData)[number]
}

export interface Resale extends Purchase {
  /** What the income tax is taken on: the price, or the gain on `yj`, the former price in 万. */
  base: (typeof calculateTypeData)[number]
  yj: number
  held: (typeof heldData)[number]
  land: (typeof houseTypeData)[number]
}

type Settings = Partial<Record<string, unknown>>

const [GREEN, BLUE, YELLOW] = ['#BAE796', '#00B6F1', '#FFFA59']

const row = (name: string, yuan: number, color?: string) => ({ name, money: filterNumber(yuan, 3), color })

function certificateFee(settings: Settings) {
  const fee = Number.parseFloat(String(settings['other.rate_tenure']))
  return Number.isNaN(fee) ? 80 : fee
}

/** The deed tax. */
function getQiShui({ mj, dj, taoshu }: Purchase) {
  const [small, large] = ({ 首次购房: [1, 1.5], 二套房: [1, 2], 三套及以上: [3, 3] } as const)[taoshu]
  return (dj * mj * (mj > 90 ? large : small)) / 100
}

export function newHomeTaxes(home: Purchase, settings: Settings): CalculatorResult {
  const [price, deed, fee] = [home.dj * home.mj, getQiShui(home), certificateFee(settings)]
  const percent = Number(settings['other.rate_repair'])
  const repair = percent ? (price * percent) / 100 : home.dj * (Number(settings['other.rate_repair_mj']) || 0)
  const total = fee + deed + repair
  return {
    title: '税金',
    monthMoney: filterNumber(total, 3),
    chartData: [ringShare('房屋总价', price, BLUE), ringShare('税金总价', total, GREEN)],
    moneyData: [
      row('房屋总价(元)', price),
      row('购房契税(元)', deed, GREEN),
      row('工本费(元)', fee),
      row('维修基金(元)', repair, BLUE),
      row('税金总额(元)', total),
    ],
  }
}

/** A sale at a loss is not taxed. */
function incomeTax({ held, base, yj }: Resale, price: number) {
  if (held === '满5年') return 0
  return base === '总价' ? price * 0.01 : Math.max(0, price - yj * 10_000) * 0.2
}

export function resaleTaxes(home: Resale, settings: Settings): CalculatorResult {
  const [price, deed, fee] = [home.dj * home.mj, getQiShui(home), certificateFee(settings)]
  const [isRecent, isAllocated] = [home.held === '不满2年', home.land === '划拨']
  const income = incomeTax(home, price)
  const business = isRecent ? price * 0.053 : 0
  const land = isAllocated ? price * 0.01 : 0
  const total = deed + income + business + land + fee
  return {
    title: '税金',
    monthMoney: filterNumber(total, 3),
    chartData: [
      ringShare('房屋总价', price, BLUE),
      ringShare('税金总价', total, GREEN),
      ringShare('税金总价', deed, YELLOW),
    ],
    moneyData: [
      row('房屋总价(元)', price),
      row('工本费(元)', fee),
      row('购房契税(元)', deed, GREEN),
      row('个人所得税(元)', income, YELLOW),
      row(isRecent ? '营业税(元)' : '增值税(元)', business, BLUE),
      ...(isAllocated ? [row('土地出让金', land)] : []),
      row('税金总额(元)', total),
    ],
  }
}
