/** The questions of smart finding, and the query for a list that matches the answers. */
import { priceCondition, type PriceRange } from '@/utils/wishes'
import { sent, type Answers, type Question } from './options'

export const QUESTIONS: Question[] = [
  { category: 'shi', title: '你想住几居室的房子？' },
  { category: 'mj', title: '你想买多大面积的房子？' },
  { category: 'around', title: '你对周边配套有什么要求？' },
  { category: 'tslp', title: '你希望楼盘有什么特色？' },
]

export function smartMatchQuery({ shi, mj, around, region, tslp }: Answers, range: PriceRange) {
  const wishes = Object.entries({ type_shi: shi, type_mj: mj, around_category: around, region, tslp })
  return {
    request_record: 1,
    ...Object.fromEntries(wishes.filter(([, key]) => sent(key))),
    type_zj: priceCondition(range),
  }
}
