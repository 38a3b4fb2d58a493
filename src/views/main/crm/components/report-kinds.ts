/*
 * Maps each counter of the daily report to the title and the facts with which its rows are shown.
 * The map is partial, so a lookup with an unknown key gives undefined, which callers must handle.
 */
import type { ClientReportRow } from '@/api/records/client'
import type { Fact } from '@/utils'

interface ReportKind {
  title: string
  facts: Fact<ClientReportRow>[]
  /** Whether the rows are clients, whose pages can be opened. */
  listsClients?: boolean
}

/**
 * Builds the two kinds whose rows are clients. They differ only in their title; the other kinds
 * leave `listsClients` undefined.
 */
const clients = (title: string): ReportKind => ({
  title,
  facts: [{ label: '意向房源', value: 'object_title' }],
  listsClients: true,
})

/** The counters of the daily report, by the server's keys. */
export const reportKinds: Partial<Record<string, ReportKind>> = {
  new_client_yesterday: clients('新增客户'),
  deal_client: clients('成交客户'),
  new_action_yesterday: {
    title: '新增轨迹',
    facts: [
      { label: '浏览房源', value: 'title' },
      { label: '客户轨迹', value: 'action' },
      { label: '客户来源', value: 'source' },
      { label: '浏览时间', value: 'action_at' },
    ],
  },
  new_log_yesterday: {
    title: '新增跟进',
    facts: [
      { label: '跟进方式', value: 'method_title' },
      { label: '跟进状态', value: 'status_title' },
      { label: '客户状态', value: 'client_status_title' },
      { label: '跟进内容', value: 'content' },
      { label: '下次时间', value: 'date_next' },
      { label: '下次内容', value: 'content_next' },
    ],
  },
}
