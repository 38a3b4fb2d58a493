import type { ClientReportRecord } from '@/api/records/distribution'
import { useUsersStore } from '@/store'
import type { Fact, RecordCard } from '@/utils'
import { reportStage } from '../../components/distribution/stages'

const BELONG: Record<string, string> = { adviser: 'user', agent: 'user', company: 'admin', admin: 'admin' }

/** Returns the filter for the user's own reports and deals. */
export function ownRecords() {
  const belong = BELONG[useUsersStore().getUserinfoAccount]
  return belong ? { belong } : {}
}

/** Returns the filter for the reports to the user's projects. */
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

/** The card of a report for the seller who has filed it. */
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

/** The card of a report for the project's staff and the seller's channel. */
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
