/** The lists about one client, and their rows as entries of a timeline. */
import { api, type Id, type ListLoader, type Params } from '@/api'
import type { ClientActionRecord, ClientRecord, RevisitRecord } from '@/api/records/client'
import type { Location } from '@/runtime'
import { phrase, timeOf } from '@/utils'

export interface TimelineEntry {
  id: Id
  date?: string | null
  badge?: string
  /** Where a tap on the date line leads. */
  link?: Location
  lines: { label?: string; text?: string | null }[]
}

export type HistoryRow = ClientActionRecord & RevisitRecord & ClientRecord

interface HistoryTab {
  key: string
  title: string
  loadFun: ListLoader<unknown>
  /** Nothing when the id that the list is kept under is not known: without it the server would list every client's. */
  params(client: ClientRecord, openid?: string): Params | undefined
  entry(row: HistoryRow, openid?: string): TimelineEntry
}

export const revisitEntry = ({ id, action_at, created_at, status_title, content }: RevisitRecord): TimelineEntry => ({
  id,
  date: action_at || created_at,
  badge: status_title,
  lines: [{ label: '跟进内容', text: content }],
})

export const historyTabs: HistoryTab[] = [
  {
    key: 'actions',
    title: '访问轨迹',
    loadFun: api.getCrmActionsList,
    params: ({ intention_id }) => (intention_id ? { intention_id } : undefined),
    entry: ({ id, action_at, created_at, title, action }) => ({
      id,
      date: action_at || created_at,
      lines: [{ text: `访问了${title ?? ''}${phrase`的${action}`}` }],
    }),
  },
  {
    key: 'revisits',
    title: '跟进记录',
    loadFun: api.getCrmRevisitList,
    params: ({ id }) => ({ id }),
    entry: revisitEntry,
  },
  {
    key: 'reminders',
    title: '全部提醒',
    loadFun: api.getCrmRevisitList,
    params: ({ id }) => ({ id, date_next: 'gt:0' }),
    entry: ({ id, date_next, content_next }) => ({
      id,
      date: date_next,
      badge: timeOf(date_next) < Date.now() ? '已提醒' : '未提醒',
      lines: [{ label: '跟进内容', text: content_next }],
    }),
  },
  {
    key: 'folded',
    title: '折叠客户',
    loadFun: api.getCrmClientListOpenList,
    params: ({ id }, openid) => (openid ? { collection_id: openid, id: `ne:${id}` } : undefined),
    entry: ({ id, dispatch_time, object_title, last_visit_time }, openid) => ({
      id,
      date: dispatch_time,
      badge: '查看',
      link: { name: 'mainCrmDetail', query: { openid, id } },
      lines: [
        { label: '意向房源', text: object_title },
        ...(last_visit_time ? [{ label: '活跃时间', text: last_visit_time }] : []),
      ],
    }),
  },
]
