import type { ClientReportRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import type { Fact, RecordCard } from '@/utils'
import { reportStage } from '../../components/distribution/stages'

const BELONG: Record<string, string> = { adviser: 'user', agent: 'user', company: 'admin', admin: 'admin' }

/** Whose reports and deals the user's own lists ask for. */
export function ownRecords() {
  const belong = BELONG[useUsersStore().getUserinfoAccount]
  return belong ? { belong } : {}
}

/** Whose reports the project's side asks for. */
export const overseenReports = () => ({
  belong: useUsersStore().getUserinfoAccount === 'resident' ? 'resident' : 'admin',
})

const phone = { label: '客户电话', value: 'phone' } as const
const wishes: Fact<ClientReportRecord>[] = [
  { label: '意向价格', value: 'intention_title' },
  { label: '到访时间', value: 'visit_time' },
  { label: '报备备注', value: 'remark' },
]
const refusal: Fact<ClientReportRecord> = { label: '审核失败', value: 'failed_reason', highlight: true }
const viewing: Fact<ClientReportRecord>[] = [
  { label: '接待顾问', value: 'look_user_name' },
  { label: '带看备注', value: 'look_remark' },
  { label: '带看图片', pictures: ({ tujis }) => (tujis || []).map(({ thumb }) => thumb) },
  { label: '带看视频', video: ({ video_url }) => video_url },
]

/** A report as the one who filed it sees it. */
export const sellerCard: RecordCard<ClientReportRecord> = {
  person: { name: 'name', phone },
  stamp: (report) => reportStage(report).stamp,
  facts: [
    { label: '报备楼盘', value: ({ house }) => house?.title },
    ...wishes,
    { label: '带看时间', value: 'view_time' },
    ...viewing,
    refusal,
  ],
}

/** A report as the project's side and the seller's channel see it. */
export const overseerCard: RecordCard<ClientReportRecord> = {
  title: ({ user }) => `${user?.nickname ?? ''}提交的报备`,
  badge: (report) => ({ title: report.status_tran, tone: reportStage(report).tone }),
  person: { name: { label: '客户姓名', value: 'name' }, phone },
  facts: [
    { label: '意向楼盘', value: ({ house }) => house?.title },
    ...wishes,
    { label: '报备时间', value: 'created_at' },
    { label: '报备人', value: ({ user }) => user?.nickname },
    refusal,
    ...viewing,
  ],
}
