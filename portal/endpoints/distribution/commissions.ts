/*
 * Turns deals into money: the project's owner settles a deal, the earner requests a withdrawal,
 * and the owner approves it and then marks it paid. No balance is stored. It is computed from the
 * settled deals and the withdrawal requests when needed, so the statistics, the balance list and
 * the limit for a new request agree. Lists of deals join in the report a deal came from, which
 * also decides who may see some of them.
 */
import { personOf } from '../../answers/people'
import { distributions } from '../../city/distributions'
import {
  check,
  create,
  isPositive,
  list,
  mine,
  oneOf,
  paged,
  refuse,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { certifications, REVIEW } from '../../office/certifications'
import { clientReports, deals, STAGE, withdrawals, type Deal, type Withdrawal } from '../../office/distribution'
import { isOfMyChannel, isOwner } from './rights'

/**
 * Indexed by `status`, so the order must stay 0, 1, 2.
 */
const WITHDRAWAL_TITLES = ['待审核', '已审核', '已结算']

/**
 * Adds in whole cents to avoid floating-point drift: 0.1 and 0.2 become 10 + 20 = 30, which gives
 * 0.3.
 */
const sum = (amounts: number[]) => amounts.reduce((cents, amount) => cents + Math.round(amount * 100), 0) / 100

const own = <T extends { user_id: number }>(rows: T[], context: Context) => rows.filter((row) => mine(row, context))

/** Returns the user's settled commission for a project, minus the amounts already requested. */
function withdrawable(context: Context, id: unknown) {
  const ofProject = (row: Deal | Withdrawal) => mine(row, context) && row.distribution_id === Number(id)
  // `checked` is 0 or 1 and acts as a factor. Deals of 1,000 settled and 500 unsettled with a
  // request of 300 give 1,000 + 0 - 300 = 700.
  const earned = deals
    .all(context)
    .filter(ofProject)
    .map(({ checked, commission }) => checked * commission)
  // Requests count whatever their status, so an amount is reserved as soon as it is requested and
  // can't be requested twice.
  return sum([
    ...earned,
    ...withdrawals
      .all(context)
      .filter(ofProject)
      .map(({ amount }) => -amount),
  ])
}

/** Returns the user's balance for each project in which they have earned a commission. */
const balances = (context: Context) =>
  [...new Set(own(deals.all(context), context).map((deal) => deal.distribution_id))].map((distribution_id) => ({
    distribution_id,
    distribution: distributions.get(context, distribution_id),
    commission: withdrawable(context, distribution_id),
  }))

const reportOf = (deal: Deal, db: Db) => clientReports.get(db, deal.report_id)

const dealList = (where: (deal: Deal, context: Context) => boolean) =>
  list(deals, {
    where,
    by: ['checked'],
    view: (deal, db) => ({
      ...deal,
      report_user_id: reportOf(deal, db).user_id,
      user: personOf(db, deal.user_id),
      client: reportOf(deal, db),
      distribution: distributions.find(db, deal.distribution_id),
    }),
  })

/**
 * A pending or refused certification doesn't count; one approved row is enough.
 */
const hasBankCard = (context: Context) =>
  own(certifications.all(context), context).some(
    (row) => row.auth_key === 'yinhangkarenzheng' && row.status === REVIEW.approved,
  )

/** The stages of a commission: settled, requested, approved and paid. */
export const commissions: Endpoints = {
  'GET admin/distribution/stat'(context) {
    const stages = own(clientReports.all(context), context).map(({ status }) => status)
    // A report holds just its current stage, so clients with a deal must be counted as viewed too.
    // One report at viewed and one at dealt give 2 for `look_clients` and 1 for `success_clients`.
    const countAt = (...wanted: number[]) => stages.filter((stage) => wanted.includes(stage)).length
    return {
      commissions: sum(balances(context).map(({ commission }) => commission)),
      clients: stages.length,
      look_clients: countAt(STAGE.viewed, STAGE.dealt),
      success_clients: countAt(STAGE.dealt),
    }
  },

  'GET admin/distribution/commission/log/list-self': dealList((deal, context) =>
    context.query.belong === 'admin'
      ? isOwner(deal, context)
      : mine(deal, context) || mine(reportOf(deal, context), context),
  ),
  'GET admin/distribution/commission/log/list-channel': dealList((deal, context) =>
    isOfMyChannel(reportOf(deal, context), context),
  ),
  'GET admin/distribution/commission/log/list': dealList(isOwner),
  'POST admin/distribution/commission/log/check'(context) {
    const deal = deals.get(context, context.body.id, (row) => isOwner(row, context))
    if (deal.checked) refuse('该佣金已结算')
    // From here on the commission enters `withdrawable`, because its factor becomes 1.
    deal.checked = 1
  },

  'GET admin/distribution/commission/list': (context) => paged(context, balances(context)),
  'POST admin/distribution/commission/application/create': create(withdrawals, {
    rules: (context) => ({
      amount: required(
        '提现金额',
        isPositive,
        check((text) => Number(text) <= withdrawable(context, context.body.distribution_id), '超过了可提现的佣金'),
      ),
    }),
    fill(context) {
      if (!hasBankCard(context)) refuse('请先完成银行卡认证')
      return { amount: Number(context.body.amount), distribution_id: Number(context.body.distribution_id), status: 0 }
    },
  }),
  'GET admin/distribution/commission/application/list-channel': list(withdrawals, {
    where: (row, context) => mine(row, context) || isOwner(row, context),
    by: ['status'],
    view: (row, db) => ({
      ...row,
      user: personOf(db, row.user_id),
      distribution: distributions.find(db, row.distribution_id),
      status_tran: WITHDRAWAL_TITLES[row.status],
    }),
  }),
  'POST admin/distribution/commission/application/update/status'(context) {
    const { body } = context
    const status = Number(body.status)
    // Approval and payment keep separate notes, so the second step doesn't overwrite the first.
    const note = status === 1 ? 'checked_remark' : 'arrive_remark'
    validate(body, { status: required('状态', oneOf(1, 2)), [note]: required('说明') })
    const withdrawal = withdrawals.get(context, body.id, (row) => isOwner(row, context))
    // Steps go one at a time, from 0 to 1 to 2. A paid request would need 3, which the rule above
    // rejects.
    if (status !== withdrawal.status + 1) refuse(`该申请${WITHDRAWAL_TITLES[withdrawal.status]}，不能进行此操作`)
    Object.assign(withdrawal, { status, [note]: body[note] })
  },
}
