/** The lists on a client's page, and how their rows are shown in a timeline. */
import { api, type Id, type ListLoader, type Params } from '@/api'
import type { ClientActionRecord, ClientRecord, RevisitRecord } from '@/api/records/client'
import type { Location } from '@/runtime'
import { formatTime, isOn, isString, phrase, timeOf, type Fact } from '@/utils'
import { SQM, withoutZeros } from '@/utils/presenters'

/**
 * One row of a timeline, built by the `entry` function of a tab. Only `id` is required: visits
 * fill `text`, while the other tabs pass the `row` together with the `facts` that read from it.
 */
export interface TimelineEntry {
  id: Id
  date?: string
  badge?: string
  /** The page that a tap on the date opens. */
  link?: Location
  text?: string
  row?: HistoryRow
  facts?: readonly Fact<HistoryRow>[]
}

/**
 * An intersection, so that every tab can share one `entry` signature. The type therefore promises
 * the fields of all three records at once, and the loaders are typed as `unknown`, so the compiler
 * does not notice when an `entry` reads a field that its own `loadFun` does not deliver.
 */
export type HistoryRow = ClientActionRecord & RevisitRecord & ClientRecord

type Paper = 'id_card' | 'income_proof' | 'job_proof' | 'marriage' | 'household'

const paper = (label: string, key: Paper): Fact<RevisitRecord> => ({
  label,
  optional: true,
  pictures({ [key]: papers }) {
    if (!papers) return []
    // A paper is either a single string or a list of objects with a `thumb`. The string becomes a
    // list of one, so the result is a list in each case.
    return isString(papers) ? [papers] : papers.map(({ thumb }) => thumb)
  },
})

const revisitFacts: Fact<RevisitRecord>[] = [
  { label: '跟进方式', value: 'method_title', optional: true },
  { label: '客户状态', value: 'client_status_title', optional: true },
  { label: '跟进内容', value: 'content' },
  { label: '下次时间', value: 'date_next', optional: true },
  { label: '下次内容', value: 'content_next', optional: true },
  // Only deals have the following fields.
  { label: '成交时间', value: ({ deal_time }) => formatTime(deal_time, 'y-m-d'), optional: true },
  { label: '成交房号', value: 'room_no', optional: true },
  { label: '成交面积', value: 'mj', unit: SQM, optional: true },
  { label: '成交单价', value: ({ dj }) => withoutZeros(dj), unit: `元/${SQM}`, optional: true },
  { label: '成交总价', value: ({ zj }) => withoutZeros(zj), unit: '万元', optional: true },
  { label: '付款方式', value: 'pay_method_title', optional: true },
  paper('身份证', 'id_card'),
  paper('收入证明', 'income_proof'),
  paper('工作证明', 'job_proof'),
  { label: '婚姻状况', value: ({ is_married }) => isOn(is_married) && '已婚', optional: true },
  paper('结婚证', 'marriage'),
  paper('户口本', 'household'),
]

/**
 * Only the tab `folded` uses the `openid` that `params` and `entry` accept.
 */
interface HistoryTab {
  key: string
  title: string
  loadFun: ListLoader<unknown>
  /** Returns undefined if the required id is missing, because the server would then return the rows of all clients. */
  params(client: ClientRecord, openid?: string): Params | undefined
  entry(row: HistoryRow, openid?: string): TimelineEntry
}

export const revisitEntry = (row: RevisitRecord): TimelineEntry => ({
  id: row.id,
  date: row.action_at || row.created_at,
  badge: row.status_title,
  row,
  facts: revisitFacts,
})

export const historyTabs: HistoryTab[] = [
  {
    key: 'actions',
    title: '访问轨迹',
    loadFun: api.getCrmActionsList,
    // `Number` is needed because the string "0" is truthy by itself: "0" gives 0 and a missing id
    // gives NaN, and both end in undefined.
    params: ({ intention_id }) => (Number(intention_id) ? { intention_id } : undefined),
    entry: ({ id, action_at, created_at, title, action }) => ({
      id,
      date: action_at || created_at,
      text: `访问了${title ?? ''}${phrase`的${action}`}`,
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
    // Shares its loader with the tab `revisits`; the condition on `date_next` is the only
    // difference between the two requests.
    params: ({ id }) => ({ id, date_next: 'gt:0' }),
    // The badge depends on the clock at the moment the entry is built: a `date_next` one minute
    // ago gives "已提醒", one in an hour "未提醒".
    entry: (row) => ({
      id: row.id,
      date: row.date_next,
      badge: timeOf(row.date_next) < Date.now() ? '已提醒' : '未提醒',
      row,
      facts: [{ label: '跟进内容', value: ({ content_next, content }) => content_next || content }],
    }),
  },
  {
    key: 'folded',
    title: '折叠客户',
    loadFun: api.getCrmClientListOpenList,
    // Asks for the clients collected under this openid, except the one whose page is open: for
    // client 7 the condition is `ne:7`.
    params: ({ id }, openid) => (openid ? { collection_id: openid, id: `ne:${id}` } : undefined),
    entry: (row, openid) => ({
      id: row.id,
      date: row.dispatch_time,
      badge: '查看',
      link: { name: 'mainCrmDetail', query: { openid, id: row.id } },
      row,
      facts: [
        { label: '意向房源', value: 'object_title' },
        { label: '活跃时间', value: 'last_visit_time', optional: true },
      ],
    }),
  },
]
