/** Applications for a payout from the wallet. */
import type { ExtractApplicationRecord } from '@/api/records/member'
import { accounts } from '../city/users'
import { daysAgo, table } from '../core'

/**
 * The nested user of the API record is replaced by an id, as in the other tables.
 */
export type Withdrawal = Omit<ExtractApplicationRecord, 'user'> & { user_id: number }

export const PENDING = 0
/**
 * The states in between appear as plain numbers in the rows below: 1 is approved, 2 paid out and 3
 * failed.
 */
export const CANCELLED = 4

/**
 * The member owns each row by default. The row is spread last in the mapping below, so the agent's
 * row can override the owner and the account name.
 */
const { member, agent } = accounts
const toAlipay = { account_type: '支付宝', account_num: '13800000001' }
const toCard = { account_type: '银行卡', account_num: '6200000000000005' }
/**
 * Paid and failed applications carry these fields too, since the check comes first: approved 10
 * days ago, paid 9 days ago.
 */
const approved = (ago: number) => ({ checked_time: daysAgo(ago), checked_remark: '资料核对无误' })

/** The account "member" has an application in every state. */
export const withdrawals = table<Withdrawal>('BalanceExtractApplication', () =>
  [
    { ...toAlipay, amount: '120.00', status: PENDING },
    { ...toCard, amount: '300.00', status: 1, ...approved(5) },
    {
      ...toAlipay,
      amount: '88.50',
      status: 2,
      ...approved(10),
      success_time: daysAgo(9),
      success_remark: '已转入支付宝',
    },
    { ...toCard, amount: '200.00', status: 3, ...approved(15), fail_time: daysAgo(14), fail_remark: '户名与卡号不符' },
    { ...toAlipay, amount: '50.00', status: CANCELLED, cancel_time: daysAgo(20.9) },
    { ...toCard, amount: '1000.00', status: PENDING, user_id: agent.id, account_name: agent.name },
  ].map((row, at) => ({
    id: at + 1,
    user_id: member.id,
    account_name: member.name,
    created_at: daysAgo(at * 5 + 1),
    ...row,
  })),
)
