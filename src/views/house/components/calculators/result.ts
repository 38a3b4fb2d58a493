import { toFen } from '@/utils/money'

/** What a calculation gives: the figure in the ring's middle, the ring's shares, and the legend under it. */
export interface CalculatorResult {
  title: string
  advice?: string
  monthMoney: string
  chartData: { name: string; data: number; color: string }[]
  moneyData: { name: string; money: string; color?: string }[]
}

/** Yuan with two decimals, the whole digits in groups of `digits`. */
export const filterNumber = (amount: number, digits: 3 | 4) =>
  toFen(amount)
    .toFixed(2)
    .replace(new RegExp(`\\B(?=(\\d{${digits}})+\\.)`, 'g'), ',')

interface Amount {
  name: string
  yuan: number
  /** That of its dot, and of its share of the ring. Without one it has neither. */
  color?: string
}

export const resultOf = (title: string, sum: number, amounts: Amount[], digits: 3 | 4): CalculatorResult => ({
  title,
  monthMoney: filterNumber(sum, digits),
  chartData: amounts.flatMap(({ name, yuan, color }) => (color ? { name, data: Math.trunc(yuan), color } : [])),
  moneyData: amounts.map(({ name, yuan, color }) => ({ name, money: filterNumber(yuan, digits), color })),
})
