/** What a floor plan costs. */
import type { HouseTypeRecord } from '@/api/records/house'
import { monthlyPayment, type DetailInfoTileRecord } from '@/utils/listing'

type Priced = Pick<HouseTypeRecord, 'dj' | 'mj' | 'ratio'>

/** Percent a year. */
const RATE = 4.9

/** In yuan; 0 while the price or the area is not known. */
const totalOf = ({ dj, mj }: Priced) => Number(dj) * Number(mj) || 0
const inWan = (yuan: number) => (yuan / 10_000).toFixed(2)

export function tilesOf(plan: Priced): DetailInfoTileRecord[] {
  const total = totalOf(plan)
  return [
    { title: '参考均价', ...(Number(plan.dj) ? { value: plan.dj!, unit: '元/㎡' } : { value: '待定' }) },
    { title: '参考总价', ...(total ? { value: inWan(total), unit: '万/套' } : { value: '-' }) },
    { title: '建筑面积', ...(Number(plan.mj) ? { value: plan.mj!, unit: '㎡' } : { value: '-' }) },
  ]
}

/** "3成约30.00万，月供约3715元/月"; empty when that cannot be told. */
export function yuegongComputer(plan: Priced): string {
  const [total, tenths] = [totalOf(plan), Number.parseFloat(String(plan.ratio))]
  if (!total || Number.isNaN(tenths)) return ''
  const downPayment = (total * tenths) / 10
  return `${plan.ratio}成约${inWan(downPayment)}万，月供约${monthlyPayment(total - downPayment, RATE)}元/月`
}
