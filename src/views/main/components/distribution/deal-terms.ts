import type { CommissionLogRecord } from '@/api/records/distribution'
import type { Fact } from '@/utils'

/** The figures from which a commission is calculated, and the pictures that prove the deal. */
export const dealTerms: Fact<CommissionLogRecord>[] = [
  { label: '成交价格', value: ({ info }) => info?.amount, unit: '万元' },
  { label: '成交套数', value: ({ info }) => info?.sale_num, unit: '套' },
  { label: '成交图片', pictures: ({ info }) => info?.images?.map(({ thumb }) => thumb) },
]
