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

export const ringShare = (name: string, yuan: number, color: string) => ({ name, data: Math.trunc(yuan), color })
