/*
 * Checks the mortgage and tax calculators down to the cent. Typed amounts are cleaned and checked
 * first, loans and rates feed getResult, and the tax functions work from area, unit price and the
 * buyer's answers. Results are compared as the formatted amounts of their legend, in order.
 */
import { expect, test } from 'vitest'
import { amountFault, amountIn } from '@/views/house/components/calculators/calculator'
import {
  BENCHMARK,
  downPaymentAt,
  getResult,
  loanOf,
  numberData,
  ratesFor,
} from '@/views/house/components/calculators/loan'
import { filterNumber, type CalculatorResult } from '@/views/house/components/calculators/result'
import { newHomeTaxes, resaleTaxes, type Resale } from '@/views/house/components/calculators/tax'

const legend = ({ moneyData }: CalculatorResult) => moneyData.map(({ money }) => money).join(' ')
/**
 * Amounts are given in units of 10,000, so 70 means a principal of 700,000.
 */
const part = (wan: number, rate: number) => ({ principal: wan * 10_000, rate })

// Method 1 repays the same sum each month. Method 2 repays 700,000 / 360 = 1944.44 of principal
// and shows the first month, which adds 2858.33 of interest to make 4802.78. A rate of 0 must not
// divide by zero.
test.each([
  [[part(70, 4.9)], 1, '70,0000.00 63,7431.34 133,7431.34 3715.09'],
  [[part(70, 4.9)], 2, '70,0000.00 51,5929.17 121,5929.17 4802.78'],
  [[part(70, 4.9), part(0, 3.25)], 1, '70,0000.00 63,7431.34 133,7431.34 3715.09'],
  [[part(50, 4.9), part(30, 3.25)], 2, '80,0000.00 51,5177.08 131,5177.08 5076.39'],
  [[part(0, 4.9)], 1, '0.00 0.00 0.00 0.00'],
  [[part(70, 0)], 1, '70,0000.00 0.00 70,0000.00 1944.44'],
  [[part(70, 0)], 2, '70,0000.00 0.00 70,0000.00 1944.44'],
] as const)('%j over thirty years by method %i', (parts, method, figures) => {
  expect(legend(getResult([...parts], 30, method))).toBe(figures)
})

test.each([
  [1, 4.35, 2.75],
  [3, 4.75, 2.75],
  [5, 4.75, 3.25],
  [10, 4.9, 3.25],
])('the rates for %i years', (years, rate, gjjrate) => {
  expect(ratesFor(BENCHMARK, years)).toEqual({ rate, gjjrate })
})

// An unknown share such as 10 falls back to three tenths, so 1 leaves 0.70. An unusable total
// gives the number 0, not a string.
test.each([
  ['2', '100', '80.00'],
  [undefined, '100', '70.00'],
  ['10', '1.', '0.70'],
  ['2.5', 'abc', 0],
  ['3', 'Infinity', 0],
])('a down payment of %s on %s leaves %s', (tenths, total, loan) =>
  expect(loanOf(total, numberData[downPaymentAt(tenths)]!.id)).toBe(loan),
)

test.each<[string, string]>([
  ['1,200', '1200'],
  ['1,234,567.89', '1234567.89'],
  ['１２０．５', '120.5'],
  ['１，２００', '1200'],
  // The comma that was typed first has already been removed.
  ['1200,000', '1200000'],
  ['1,2000', '1,2000'],
  ['1.5,000', '1.5,000'],
  ['7,5', '7,5'],
])('the amount "%s" is read as "%s"', (typed, amount) => expect(amountIn(typed)).toBe(amount))

test('an amount is digits with at most a fraction', () => {
  // Collecting the results in a Set shows that the whole group gets the same answer.
  const faults = (...amounts: (string | 0)[]) => new Set(amounts.map((amount) => amountFault(amount, '空')))
  expect(faults('', 0)).toEqual(new Set(['空']))
  expect(faults('1.x', '-5', '1e3', '7,5', '.5')).toEqual(new Set(['请输入正确的数字']))
  expect(faults('0', '0.00', '12.', '12.5')).toEqual(new Set([undefined]))
})

// The exact product is 1688707.345, which binary floating point cannot hold, yet it must round up
// to .35.
test.each([
  [1234567.891, 4, '123,4567.89'],
  [-1234567, 4, '-123,4567.00'],
  [1234567.891, 3, '1,234,567.89'],
  [89.99 * 18765.5, 3, '1,688,707.35'],
] as const)('%d in groups of %i', (amount, digits, text) => expect(filterNumber(amount, digits)).toBe(text))

// For a first home the rate is 1% up to and including 140㎡ and 1.5% above. An empty setting keeps
// the default of 80, while '0' really means nothing. A repair rate of 0 leaves room for 1.5 ×
// 20,000 = 30,000.
test.each([
  [
    100,
    '首次购房',
    { 'other.rate_tenure': '', 'other.rate_repair': '2' },
    '2,000,000.00 20,000.00 80.00 40,000.00 60,080.00',
  ],
  [
    90,
    '二套房',
    { 'other.rate_repair': '0', 'other.rate_repair_mj': '1.5' },
    '1,800,000.00 18,000.00 80.00 30,000.00 48,080.00',
  ],
  [140, '首次购房', {}, '2,800,000.00 28,000.00 80.00 0.00 28,080.00'],
  [140.5, '首次购房', {}, '2,810,000.00 42,150.00 80.00 0.00 42,230.00'],
  [141, '二套房', {}, '2,820,000.00 56,400.00 80.00 0.00 56,480.00'],
  [90, '三套及以上', { 'other.rate_tenure': '0' }, '1,800,000.00 54,000.00 0.00 0.00 54,000.00'],
] as const)('a new home of %d㎡ as %s', (mj, taoshu, settings, figures) => {
  expect(legend(newHomeTaxes({ mj, dj: 20_000, taoshu }, settings))).toBe(figures)
})

// On a price difference the tax is 20% of the gain: 2,400,000 less 2,000,000 gives 80,000. A loss
// gives 0, not a negative tax.
test.each<[Partial<Resale>, string]>([
  [{}, '24,000.00 0.00 48,080.00'],
  [{ held: '不满2年' }, '24,000.00 76,320.00 124,400.00'],
  [{ held: '满5年唯一', land: '划拨' }, '0.00 0.00 24,000.00 48,080.00'],
  [{ base: '差价', yj: 200 }, '80,000.00 0.00 104,080.00'],
  [{ base: '差价', yj: 300 }, '0.00 0.00 24,080.00'],
])('a second-hand home with %j', (choices, figures) => {
  const home: Resale = {
    mj: 80,
    dj: 30_000,
    taoshu: '二套房',
    held: '满2年',
    base: '总价',
    land: '出让',
    yj: 0,
    ...choices,
  }
  expect(legend(resaleTaxes(home, {}))).toBe(`2,400,000.00 80.00 24,000.00 ${figures}`)
})
