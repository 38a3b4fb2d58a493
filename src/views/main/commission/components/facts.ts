import type { CommissionApplicationRecord } from '@/api/records/distribution'
import { phrase, type Fact } from '@/utils'

/** What the applicant and the reviewer both read of a withdrawal. */
export const withdrawalFacts: Fact<CommissionApplicationRecord>[] = [
  { label: '申请时间', value: 'created_at' },
  { label: '提现金额', value: ({ amount }) => phrase`${amount}元`, highlight: true },
  { label: '提现状态', value: 'status_tran' },
]
