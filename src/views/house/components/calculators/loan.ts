/** Loan calculations. Rates are in percent per year. */
import { brandColor } from '@/utils/brand'
import { roundToFen } from '@/utils/money'
import { resultOf, type CalculatorResult } from './result'

/** The down payments: `id` is the loan's share of the price, in tenths. */
export const numberData = [9, 8, 7, 6, 5, 4, 3, 2, 1].map((id) => ({ id, name: `${10 - id}成` }))

export const yearData = [30, 25, 20, 19, 18, 17, 16, 15, 14, 13, 12, 11, 10, 5, 3, 2, 1].map((id) => ({
  id,
  name: `${id}年(${id * 12}期)`,
}))

/** Returns the index of the site's default down payment (in tenths), or that of "3成" if there is none. */
export function downPaymentAt(tenths: unknown): number {
  const position = numberData.findIndex(({ id }) => id === 10 - Number(tenths))
  return position < 0 ? 2 : position
}

/** Returns the loan in 万, as text for the input, or 0 without a price. */
export function loanOf(total: string, share: number): string | 0 {
  const loan = (Number(total) * share) / 10
  return loan > 0 && Number.isFinite(loan) ? loan.toFixed(2) : 0
}

export interface RateRow {
  name: string
  /** Rates of commercial loans: up to 1 year, up to 3, up to 5, and longer. */
  id: [number, number, number, number]
  /** Rates of the provident fund: up to 3 years, and longer. */
  rate: [number, number]
}

export const BENCHMARK: RateRow = { name: '15年10月24日基准利率', id: [4.35, 4.75, 4.75, 4.9], rate: [2.75, 3.25] }

/** Returns the site's rates and the benchmark rates. A rate that the site has not set is NaN. */
export function rateTable(settings: Partial<Record<string, unknown>>): RateRow[] {
  const rateOf = (name: string) => Number.parseFloat(String(settings[`other.rate_${name}`]))
  const latest: RateRow = {
    name: '最新基准利率',
    id: [rateOf('sy_one'), rateOf('sy_three'), rateOf('sy_four'), rateOf('sy_five')],
    rate: [rateOf('gjj_one'), rateOf('gjj_five')],
  }
  return [latest, BENCHMARK]
}

export const ratesFor = (row: RateRow, years: number) => ({
  rate: row.id[years > 5 ? 3 : years > 3 ? 2 : years > 1 ? 1 : 0],
  gjjrate: row.rate[years > 3 ? 1 : 0],
})

export const METHODS = [
  { title: '等额本息', key: 1 },
  { title: '等额本金', key: 2 },
] as const

type Method = (typeof METHODS)[number]['key']

interface LoanPart {
  /** In yuan. */
  principal: number
  rate: number
}

/** Returns the monthly payment with equal instalments. */
function getMonthMoney1({ principal, rate }: LoanPart, months: number) {
  const monthly = rate / 1200
  const discount = 1 - (1 + monthly) ** -months
  return discount ? (principal * monthly) / discount : principal / months
}

/** Returns the payment after `paid` months, with equal principal. */
function getMonthMoney2({ principal, rate }: LoanPart, months: number, paid: number) {
  return ((principal - (principal / months) * paid) * rate) / 1200 + principal / months
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

function repayment(parts: LoanPart[], months: number, method: Method) {
  if (method === 1) {
    const monthly = sum(parts.map((part) => getMonthMoney1(part, months)))
    return { monthly, total: monthly * months }
  }
  const paymentAfter = (paid: number) => sum(parts.map((part) => getMonthMoney2(part, months, paid)))
  return {
    monthly: roundToFen(paymentAfter(0)),
    total: sum(Array.from({ length: months }, (_, paid) => paymentAfter(paid))),
  }
}

/** With equal principal (2), the payments decrease, so the result shows that of the first month. */
const WORDS = {
  1: { advice: '每月还款额固定，所还总利息较多，适合收入稳定者。', monthly: '月均还款(元)' },
  2: { advice: '每月还款额逐月递减，所还总利息较少，适合收入较高者。', monthly: '首月还款(元)' },
}

export function getResult(parts: LoanPart[], years: number, method: Method): CalculatorResult {
  const loan = sum(parts.map(({ principal }) => principal))
  const { monthly, total } = repayment(parts, years * 12, method)
  const amounts = [
    { name: '贷款总额(元)', yuan: loan, color: brandColor() },
    { name: '利息总额(元)', yuan: total - loan, color: '#80B5FE' },
    { name: '还款总额(元)', yuan: total },
    { name: WORDS[method].monthly, yuan: monthly },
  ]
  return { ...resultOf('月供', monthly, amounts, 4), advice: WORDS[method].advice }
}
