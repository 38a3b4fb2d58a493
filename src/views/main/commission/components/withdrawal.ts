import type { CommissionApplicationRecord } from '@/api/records/distribution'
import { phrase, type Fact, type RecordCard } from '@/utils'
import { withdrawalStage } from '../../components/distribution/stages'

/** What was said of it on its way, a refusal too. */
export const reviewNotes: Fact<CommissionApplicationRecord>[] = [
  { label: '审核说明', value: 'checked_remark' },
  { label: '转账说明', value: 'arrive_remark' },
]

/** What the applicant and the reviewer both see first of a withdrawal. */
export const withdrawalHead = {
  title: { label: '提现金额', value: ({ amount }) => phrase`${amount}元` },
  lines: ({ distribution }) => [phrase`分销楼盘：${distribution?.title}`],
  badge: (row) => ({ label: '提现状态', title: row.status_tran, tone: withdrawalStage(row)?.tone }),
} satisfies RecordCard<CommissionApplicationRecord>
