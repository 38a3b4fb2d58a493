import type { CommissionApplicationRecord } from '@/api/records/distribution'
import { phrase, type Fact, type RecordCard } from '@/utils'
import { withdrawalStage } from '../../components/distribution/stages'

/** The reviewers' notes on a withdrawal. */
export const reviewNotes: Fact<CommissionApplicationRecord>[] = [
  { label: '审核说明', value: 'checked_remark' },
  { label: '转账说明', value: 'arrive_remark' },
]

/** The upper part of a withdrawal's card, for both applicants and reviewers. */
export const withdrawalHead = {
  title: { label: '提现金额', value: ({ amount }) => phrase`${amount}元` },
  lines: ({ distribution }) => [phrase`分销楼盘：${distribution?.title}`],
  badge: (row) => ({ label: '提现状态', title: row.status_tran, tone: withdrawalStage(row)?.tone }),
} satisfies RecordCard<CommissionApplicationRecord>
