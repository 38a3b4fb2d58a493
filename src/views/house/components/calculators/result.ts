import { roundToFen } from '@/utils/money'

/** The result of a calculation: the figure in the middle of the ring, the segments of the ring, and the legend. */
export interface CalculatorResult {
  title: string
  advice?: string
  monthMoney: string
  chartData: { name: string; data: number; color: string }[]
  moneyData: { name: string; money: string; color?: string }[]
}

/** Formats yuan with two decimals. Commas separate groups of `digits` digits. */
export const filterNumber = (amount: number, digits: 3 | 4) =>
  roundToFen(amount)
    .toFixed(2)
    .replace(new RegExp(`\\B(?=(\\d{${digits}})+\\.)`, 'g'), ',')

interface Amount {
  name: string
  yuan: number
  /** The colour in the ring and the legend. An amount without it has no segment in the ring. */
  color?: string
}

export const resultOf = (title: string, sum: number, amounts: Amount[], digits: 3 | 4): CalculatorResult => ({
  title,
  monthMoney: filterNumber(sum, digits),
  chartData: amounts.flatMap(({ name, yuan, color }) => (color ? { name, data: Math.trunc(yuan), color } : [])),
  moneyData: amounts.map(({ name, yuan, color }) => ({ name, money: filterNumber(yuan, digits), color })),
})
