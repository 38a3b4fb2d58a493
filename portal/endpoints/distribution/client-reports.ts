/*
 * Moves a reported client through its stages, from the report over confirmation and viewing to the
 * deal, and lists the reports for the reporter, the project's staff and the channel. `take`
 * creates a report; the later steps are handlers built by `advance`, which fixes the stage a step
 * starts from, who may do it and which fields it changes. `review` builds the two steps that can
 * end in a refusal. The last step also inserts a deal row with the commission.
 */
import { houseOf } from '../../answers/houses'
import { personOf } from '../../answers/people'
import { distributions } from '../../city/distributions'
import {
  dateIn,
  daysAgo,
  isDate,
  isIn,
  isPhoneOrMasked,
  isPositive,
  list,
  maxLength,
  mine,
  refuse,
  refuseFor,
  reply,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Handler,
  type Rules,
} from '../../core'
import { channelOfReport } from '../../office/channels'
import { clientReports, deals, STAGE, type ClientReport } from '../../office/distribution'
import { titleOf } from '../../settings/categories'
import { ids, take } from '../shared/taking'
import { barToReporting, isOfMyChannel, isOnSite, oversees } from './rights'

/**
 * The numbers don't follow the flow: 11 comes between 1 and 2, so stages can't be compared by
 * size.
 */
const STAGE_TITLES: Record<number, string> = {
  0: '待确认',
  1: '待带看',
  11: '带看待确认',
  2: '已带看',
  3: '已成交',
  4: '审核失败',
}

function view(report: ClientReport, db: Db) {
  const distribution = distributions.get(db, report.distribution_id)
  return {
    ...report,
    distribution,
    house: houseOf(db, distribution.house_id),
    user: personOf(db, report.user_id),
    status_tran: STAGE_TITLES[report.status],
    intention_title: titleOf('zj', report.intention),
  }
}

/**
 * One move in the flow. `from` is the required current stage, `by` decides who may make the move,
 * and `changes` returns the fields to write, including the new `status`.
 */
interface Step {
  from: number
  by: (report: ClientReport, context: Context) => boolean
  rules?: (context: Context) => Rules
  changes: (report: ClientReport, context: Context) => Partial<ClientReport>
}

const advance =
  ({ from, by, rules, changes }: Step): Handler =>
  (context) => {
    // The rules run before the report is loaded and see just the request. Checks that need the
    // report belong in `changes`, as in `recordViewing`.
    validate(context.body, { id: required('报备'), ...rules?.(context) })
    const report = clientReports.get(context, context.body.id, (row) => by(row, context))
    // Because the stage must match exactly, repeating a request is refused. A second `success`
    // call finds the stage dealt instead of viewed and inserts no second deal.
    if (report.status !== from) refuse(`该报备${STAGE_TITLES[report.status]}，不能进行此操作`)
    // `changes` runs before the assignment, so a refusal inside it leaves the report as it was.
    return reply({ data: view(Object.assign(report, changes(report, context)), context) })
  }

const isRefusal = ({ body }: Context) => Number(body.status) === STAGE.refused

/** Creates a handler that moves a report to the next stage, or refuses it with a reason. */
const review = (from: number, next: number) =>
  advance({
    from,
    by: isOnSite,
    rules: (context): Rules => (isRefusal(context) ? { remark: required('不通过原因', maxLength(100)) } : {}),
    changes: (_, context) =>
      isRefusal(context) ? { status: STAGE.refused, failed_reason: String(context.body.remark) } : { status: next },
  })

function recordViewing(report: ClientReport, context: Context) {
  const { tujis, video_url, look_user_name, look_user_id, look_position, look_remark } = context.body
  if (distributions.get(context, report.distribution_id).enable_location_clock)
    validate(context.body, { look_position: required('带看位置') })
  return {
    tujis: Array.isArray(tujis) ? tujis : [],
    video_url,
    look_user_name,
    look_user_id,
    look_position,
    look_remark,
    view_time: daysAgo(0),
    status: STAGE.viewingRecorded,
  }
}

/**
 * Stores the deal and returns the new stage. In distribution mode 1 the deal belongs to the
 * report's channel if there is one, otherwise to the reporter. It starts with `checked` 0, which
 * keeps it out of the withdrawable balance until it is settled.
 */
function recordDeal({ id, user_id, channel_id, distribution_id }: ClientReport, context: Context) {
  // The body's `id` names the report and is taken out, so it isn't stored among the details of the
  // deal.
  const { id: _report, ...info } = context.body
  const { commission: rate, commission_type, distribution_mode } = distributions.get(context, distribution_id)
  // `amount` is in units of 10,000 yuan, and `rate` is in percent for type 2.
  const commission = Math.round(rate * (commission_type === 2 ? Number(info.amount) * 100 : Number(info.sale_num)))
  deals.insert(context, {
    user_id: (distribution_mode === 1 && channel_id) || user_id,
    report_id: id,
    distribution_id,
    commission,
    info: { ...info, deal_time: dateIn(info.deal_time) },
    checked: 0,
  })
  return { status: STAGE.dealt }
}

const reportList = (where: Step['by']) =>
  list(clientReports, { where, by: ['status'], view, search: ['name', 'phone'] })

/** The stages of a reported client, from the report to the deal. */
export const reportedClients: Endpoints = {
  'POST admin/distribution/client/create': take(clientReports, {
    rules: (db) => ({
      name: required('姓名'),
      phone: required('手机号', isPhoneOrMasked),
      intention: required('意向价格'),
      visit_time: required('到访时间', isDate),
      distribution_id: required('分销项目', isIn(db, distributions)),
    }),
    about: ids('distribution_id'),
    hasEnded: ({ status }) => status === STAGE.refused,
    known: ({ user_id }, db) => `该客户已由${personOf(db, user_id)?.nickname}报备`,
    // The channel is fixed when the client is reported. `recordDeal` later reads this stored id,
    // so a change of membership in between doesn't move the commission.
    accept(context) {
      const project = distributions.get(context, context.body.distribution_id)
      refuseFor(barToReporting(project, context))
      return {
        status: STAGE.reported,
        channel_id: channelOfReport(context, project.id, context.me().id),
        visit_time: dateIn(context.body.visit_time),
      }
    },
  }),
  'POST admin/distribution/client/check': review(STAGE.reported, STAGE.confirmed),
  'POST admin/distribution/client/look': advance({ from: STAGE.confirmed, by: mine, changes: recordViewing }),
  'POST admin/distribution/client/look-check': review(STAGE.viewingRecorded, STAGE.viewed),
  'POST admin/distribution/client/success': advance({
    from: STAGE.viewed,
    by: isOnSite,
    changes: recordDeal,
    rules: () => ({
      room_no: required('成交房号'),
      sale_num: required('成交套数', isPositive),
      amount: required('成交价格', isPositive),
      deal_time: required('成交时间', isDate),
      images: required('成交图片'),
    }),
  }),
  'GET admin/distribution/client/list-self': reportList(mine),
  'GET admin/distribution/client/list': reportList(oversees),
  'GET admin/distribution/client/list-channel': reportList(isOfMyChannel),
}
