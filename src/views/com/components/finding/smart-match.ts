/** The questions and the price range of smart finding, and the list query that is made of them. */
import { sent, type Answers, type Question } from './options'

export const QUESTIONS: Question[] = [
  { category: 'shi', title: '你想住几居室的房子？' },
  { category: 'mj', title: '你想买多大面积的房子？' },
  { category: 'around', title: '你对周边配套有什么要求？' },
  { category: 'tslp', title: '你希望楼盘有什么特色？' },
]

/** In whole 万. */
export interface PriceRange {
  low: number
  high: number
}

export const FULL_RANGE: PriceRange = { low: 10, high: 1000 }

export function rangeText({ low, high }: PriceRange) {
  if (low !== high) return `${low}万 ~ ${high}万`
  return `${low === FULL_RANGE.low ? '小于' : low === FULL_RANGE.high ? '大于' : ''}${low}万`
}

function priceCondition({ low, high }: PriceRange) {
  const [from, to] = [low * 10_000, high * 10_000]
  if (high === FULL_RANGE.low) return `lt:${to}`
  return low === FULL_RANGE.high ? `gt:${from}` : `bt:${from},${to}`
}

export function smartMatchQuery({ shi, mj, around, region, tslp }: Answers, range: PriceRange) {
  const wishes = Object.entries({ type_shi: shi, type_mj: mj, around_category: around, region, tslp })
  return {
    request_record: 1,
    ...Object.fromEntries(wishes.filter(([, key]) => sent(key))),
    type_zj: priceCondition(range),
  }
}
