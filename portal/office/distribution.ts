/** New-home distribution: sellers report clients to a project and earn a commission on each deal. */
import type { Picture } from '@/api/records/parts'
import { cases } from '../city/cases'
import { gallery, inTurn, video } from '../city/sketching'
import { accounts } from '../city/users'
import { atWork, table, type Db } from '../core'
import { channelOfReport } from './channels'
import { stranger, type Lead } from './leads'

/** The stages of a report, in their order. */
export const STAGE = { reported: 0, confirmed: 1, viewingRecorded: 11, viewed: 2, dealt: 3, refused: 4 }

export interface ClientReport extends Lead {
  distribution_id: number
  /** The channel of the report, even if the reporter has joined another one since. 0 without a channel. */
  channel_id: number
  status: number
  /** A price range. */
  intention?: string
  remark?: string
  visit_time: string
  view_time?: string
  look_user_name?: unknown
  look_remark?: unknown
  tujis?: Picture[]
  video_url?: unknown
  failed_reason?: string
}

export interface Deal {
  id: number
  /** The user who gets the commission. */
  user_id: number
  report_id: number
  distribution_id: number
  commission: number
  info: Record<string, unknown>
  /** 1 once it is settled and can be withdrawn. */
  checked: number
}

export interface Withdrawal {
  id: number
  user_id: number
  distribution_id: number
  amount: number
  /** 0 requested, 1 approved, 2 paid. */
  status: number
  created_at: string
  remark?: string
  checked_remark?: string
  arrive_remark?: string
}

const { open, clocked, restricted, paidOut } = cases.distribution
const { agent, adviser, agency, member } = accounts
const CLIENTS = [
  '王建华',
  '李雪梅',
  '陈志强',
  '赵雅芝',
  '钱永康',
  '孙丽',
  '吴海涛',
  '郑秀兰',
  '冯军',
  '褚晓东',
  '卫红',
  '蒋文杰',
  '沈丹',
]

function report(db: Db, id: number, user_id: number, distribution_id: number, status: number): ClientReport {
  const wasViewed = [STAGE.viewingRecorded, STAGE.viewed, STAGE.dealt].includes(status)
  const view_time = atWork(id - 2, id)
  return {
    ...stranger(id),
    name: CLIENTS[id - 1]!,
    user_id,
    distribution_id,
    channel_id: channelOfReport(db, distribution_id, user_id),
    status,
    created_at: atWork(id, id + 4),
    intention: inTurn(['150,200', '200,300', '300,500'], id),
    remark: inTurn(['', '首套房，要带车位', '周末才有空看房'], id),
    visit_time: `${view_time.slice(0, 13)}:00:00`,
    failed_reason: status === STAGE.refused ? '该客户已由其他渠道报备' : '',
    ...(wasViewed && {
      view_time,
      look_user_name: '苏婉',
      look_remark: '看了三房样板间，对楼层和采光满意',
      tujis: gallery('room', id * 3, 3),
      video_url: status === STAGE.viewingRecorded ? video(id) : '',
    }),
  }
}

/** The account "agent" has a report at each stage. */
export const clientReports = table<ClientReport>('DistributionClient', (db) => [
  ...Object.values(STAGE).map((status, at) => report(db, at + 1, agent.id, open, status)),
  report(db, 7, agent.id, clocked, STAGE.confirmed),
  report(db, 8, agent.id, clocked, STAGE.dealt),
  report(db, 9, agent.id, restricted, STAGE.dealt),
  report(db, 10, agent.id, paidOut, STAGE.dealt),
  report(db, 11, adviser.id, open, STAGE.dealt),
  report(db, 12, member.id, open, STAGE.dealt),
  report(db, 13, 14, restricted, STAGE.dealt),
])

/**
 * The accounts "agency", "adviser" and "member" have a commission. Their bank cards are missing, under review and
 * refused, respectively.
 */
export const deals = table<Deal>('DistributionCommissionLog', (db) =>
  (
    [
      [5, agent.id, 8000, 1],
      [8, agent.id, 31500, 0],
      [9, agency.id, 12000, 1],
      [10, agent.id, 15000, 1],
      [11, adviser.id, 8000, 1],
      [12, member.id, 8000, 1],
      [13, agency.id, 12000, 0],
    ] as const
  ).map(([report_id, user_id, commission, checked], at) => ({
    id: at + 1,
    user_id,
    report_id,
    distribution_id: clientReports.get(db, report_id).distribution_id,
    commission,
    info: {
      room_no: `${report_id}#-1-${8 + at}02`,
      deal_time: atWork(report_id - 4, report_id),
      amount: 195 + at * 15,
      sale_num: 1,
      images: gallery('room', report_id * 5, 2),
    },
    checked,
  })),
)

export const withdrawals = table<Withdrawal>('DistributionCommissionApplication', () =>
  [3000, 5000, 7000].map((amount, status) => ({
    id: status + 1,
    user_id: agent.id,
    distribution_id: paidOut,
    amount,
    status,
    created_at: atWork(status * 2 + 1, status + 5),
    remark: '请转入已认证的银行卡',
    checked_remark: status > 0 ? '合同与回款已核对' : '',
    arrive_remark: status > 1 ? '已转账，请查收' : '',
  })),
)
