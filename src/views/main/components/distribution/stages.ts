/** The stages of client reports and withdrawals, with the actions of each role. The server changes the stage. */
import { api, type Numeric } from '@/api'
import type { ClientReportRecord } from '@/api/records/distribution'
import type { IconName } from '@/icons'
import type { ListTab } from '@/mixin'
import { askAndPost, phrase, type Action, type Tone } from '@/utils'

/** The users of a list: the sellers who have filed the reports, or those who oversee them. */
type Side = 'seller' | 'overseer'
/** The role that can take an action: the seller, or the project's manager on site. */
type Actor = 'seller' | 'resident'

interface ReportStage {
  status: number
  /** The titles of the stage's tab. Without them, its reports are only listed under "全部". */
  tab?: Record<Side, string>
  stamp: IconName
  tone: Tone
  /** The action that moves a report to the next stage. */
  next?: { by: Actor; action: Action<ClientReportRecord> }
}

const review = (
  title: string,
  approval: string,
  approve: (id: number) => Promise<unknown>,
  formName?: string,
): Action<ClientReportRecord> => ({
  title,
  choices: [
    {
      title: approval,
      run: ({ id }) => askAndPost({ post: () => approve(id), done: '报备成功', toast: { duration: 2000 } }),
    },
    { title: '审核不通过', link: ({ id }) => ({ name: 'mainClientNocheckshow', query: { id, formName } }) },
  ],
})

const confirmReport = review('确认', '通过报备申请', (id) => api.checkMainClientList({ id }))

const checkViewing = review(
  '带看审核',
  '通过带看申请',
  (id) => api.checkMainLookList({ id, status: 1 }),
  'house_look_no_check',
)

const addViewing: Action<ClientReportRecord> = {
  title: '添加带看',
  link: ({ id, name, distribution, house }) => ({
    name: 'mainClientLookshow',
    query: { house_id: house?.id },
    given: { title: phrase`${name}：带看`, values: { id, maplock: distribution?.enable_location_clock } },
  }),
}

const recordDeal: Action<ClientReportRecord> = {
  title: '成交',
  link: ({ id }) => ({ name: 'mainClientShow', query: { id } }),
}

/** The stages in order. The last one is for refused and expired reports. */
// oxfmt-ignore
const REPORT_STAGES: ReportStage[] = [
  { status: 0,  tab: { seller: '待确认', overseer: '待确定' },   stamp: 'icondaiqueren',       tone: 'orange', next: { by: 'resident', action: confirmReport } },
  { status: 1,  tab: { seller: '待带看', overseer: '待带看' },   stamp: 'icondaidaikan',       tone: 'blue',   next: { by: 'seller',   action: addViewing } },
  { status: 11,                                                  stamp: 'icondaidaikanqueren', tone: 'orange', next: { by: 'resident', action: checkViewing } },
  { status: 2,  tab: { seller: '已带看', overseer: '已带看' },   stamp: 'iconyidaikan1',       tone: 'blue',   next: { by: 'resident', action: recordDeal } },
  { status: 3,  tab: { seller: '已成交', overseer: '已成交' },   stamp: 'iconyichengjiao',     tone: 'green' },
  { status: 4,  tab: { seller: '已过期', overseer: '审核失败' }, stamp: 'iconyiguoqi2',        tone: 'grey' },
]

interface WithdrawalStage {
  status: number
  tab: Record<Side, string>
  tone: Tone
  /** The reviewer's action, with the required note. */
  next?: { title: string; status: number; note: string; noteKey: string }
}

// oxfmt-ignore
const WITHDRAWAL_STAGES: WithdrawalStage[] = [
  { status: 0, tab: { seller: '待审核', overseer: '未审核' }, tone: 'orange', next: { title: '申请确认', status: 1, note: '审核说明', noteKey: 'checked_remark' } },
  { status: 1, tab: { seller: '已审核', overseer: '已审核' }, tone: 'blue', next: { title: '转账确认', status: 2, note: '支付说明', noteKey: 'arrive_remark' } },
  { status: 2, tab: { seller: '已结算', overseer: '已结算' }, tone: 'green' },
]

const stageIn = <Stage extends { status: number }>(stages: Stage[], { status }: { status: Numeric }) =>
  stages.find((stage) => String(stage.status) === String(status))

const tabsOf = (stages: Pick<ReportStage, 'status' | 'tab'>[], side: Side) => ({
  field: 'status',
  list: [
    { title: '全部' },
    ...stages.flatMap(({ status, tab }) => (tab ? { title: tab[side], key: status } : [])),
  ] satisfies ListTab[],
})

/** Returns the stage of a report. With an unknown status, this is the last one. */
export const reportStage = (report: { status: Numeric }) => stageIn(REPORT_STAGES, report) ?? REPORT_STAGES.at(-1)!
export const reportTabs = (side: Side) => tabsOf(REPORT_STAGES, side)

/** Returns a role's actions for the cards of reports. Each is only shown at its stage. */
export const reportSteps = (actor: Actor) =>
  REPORT_STAGES.flatMap((stage): Action<ClientReportRecord>[] =>
    stage.next?.by === actor
      ? [{ ...stage.next.action, main: true, when: (report) => reportStage(report) === stage }]
      : [],
  )

export const withdrawalStage = (withdrawal: { status: Numeric }) => stageIn(WITHDRAWAL_STAGES, withdrawal)
export const withdrawalTabs = (side: Side) => tabsOf(WITHDRAWAL_STAGES, side)
