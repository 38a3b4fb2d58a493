/*
 * Moves money between a user's balance and withdrawal applications. Applying deducts the amount
 * and stores a pending row, and cancelling marks that row and returns its amount. Both go through
 * `credit`, so the balance and the rows have to change together.
 */
import type { User } from '../../city/users'
import {
  check,
  daysAgo,
  isPositive,
  list,
  mine,
  oneOf,
  refuse,
  reply,
  required,
  validate,
  type Endpoints,
} from '../../core'
import { yuan } from '../../office/orders'
import { CANCELLED, PENDING, withdrawals } from '../../office/withdrawals'

const credit = (user: User, amount: number) => (user.balance = Number(yuan(user.balance + amount)))

/** Withdrawals. The application already deducts the money from the wallet. */
export const wallet: Endpoints = {
  'GET admin/balance/extract/applications': list(withdrawals, {
    by: ['status'],
    // Users see their own applications, and admins see everybody's.
    where: (row, context) => mine(row, context) || context.me().account_type_key === 'admin',
    view: (row) => ({ ...row, user: { id: row.user_id } }),
  }),

  'POST admin/balance/extract/apply'(context) {
    const { body } = context
    const user = context.me()
    validate(body, {
      amount: required(
        '提现金额',
        isPositive,
        check((text) => Number(text) <= user.balance, '超过可提现余额'),
      ),
      account_type: required('账户类型', oneOf('支付宝', '银行卡')),
      account_num: required('账户号码'),
      account_name: required('户主名称'),
    })
    // Deducting now keeps pending money from being requested twice. With a balance of 100, an
    // application for 60 leaves 40, and a second one for 60 is refused.
    credit(user, -Number(body.amount))
    return withdrawals.insert(context, {
      user_id: user.id,
      amount: yuan(Number(body.amount)),
      account_type: String(body.account_type),
      account_num: String(body.account_num),
      account_name: String(body.account_name),
      status: PENDING,
    })
  },

  'POST admin/balance/extract/cancel'(context) {
    const withdrawal = withdrawals.get(context, context.body.id, (row) => mine(row, context))
    // This check also prevents a double refund, because a cancelled row is no longer pending when
    // the request is repeated.
    if (withdrawal.status !== PENDING) refuse('该申请已处理，不能取消')
    Object.assign(withdrawal, { status: CANCELLED, cancel_time: daysAgo(0) })
    credit(context.me(), Number(withdrawal.amount))
    return reply({ message: '取消成功' })
  },
}
