/*
 * Takes orders from creation to payment, delivery and refund. shopper opens a portal for one
 * account and adds helpers, so a test must keep using the same shopper to find its orders and
 * balance again. A wallet payment settles at once; a WeChat payment first returns a notify_url,
 * and posting to that address settles it. The expected amounts depend on what the demo accounts
 * start with.
 */
import { expect, test } from 'vitest'
import { cases } from '../../portal/city/cases'
import { accounts, type AccountName } from '../../portal/city/users'
import { showcaseOrders } from '../../portal/office/orders'
import { openPortal } from '../support/portal'

type Fields = Record<string, unknown>

/**
 * The body is spread after good_num, so a test can override the quantity of 1. Payment is from the
 * wallet unless a channel is given.
 */
function shopper(account: AccountName) {
  const user = openPortal().as(account)
  const create = (body: Fields) => user.post('order/create', { good_num: 1, ...body })
  const pay = (order_no: unknown, pay_channel = 'balance') => user.post('order/pay', { order_no, pay_channel })
  return { ...user, create, pay, profile: async () => (await user.get('user/profile')).data }
}

const listing = { object_type: 'sales', object_id: cases.sale.complete }

// Totals are text with two decimals, and quantities may be numbers or text. Four units of top at
// 9.90 make 39.60. In the group buy, 300 points take 3.00 off, which leaves 96.00. This account is
// not yet a VIP, otherwise the vip row would be refused.
test.each<[string, Fields, string]>([
  ['balance', { good_num: '12.5' }, '12.50'],
  ['vip', {}, '199.00'],
  ['account_update', { good_id: 1 }, '128.00'],
  ['top', { ...listing, good_id: 0, good_num: 4 }, '39.60'],
  ['refresh', { ...listing, good_num: '3', time: '08:00,20:00' }, '3.00'],
  ['red', { ...listing, good_id: 8 }, '17.00'],
  ['recommend', { ...listing, good_id: 10 }, '15.00'],
  ['resource_packet', { good_id: 1 }, '168.00'],
  ['red_packet', { good_id: cases.redPacket.paid }, '9.90'],
  ['groupbuy', { good_id: cases.groupbuy.paid, user_point: 300 }, '96.00'],
])('an order of %s has its price', async (good_type, body, total_amount) => {
  expect((await shopper('memberWithoutIm').create({ good_type, ...body })).data).toMatchObject({ total_amount })
})

// These orders fail at creation, before any payment. A negative number of points gets the same
// answer as too many.
test.each<[Fields, string]>([
  [{ good_type: 'vip' }, '您已是VIP会员！'],
  [{ good_type: 'groupbuy', good_id: cases.groupbuy.ended }, '活动已结束'],
  [{ good_type: 'groupbuy', good_id: cases.groupbuy.paid, user_point: 2001 }, '积分不足'],
  [{ good_type: 'account_update', good_id: 1, user_point: -5 }, '积分不足'],
  [{ good_type: 'red_packet', good_id: cases.redPacket.paid, user_point: 10 }, '该订单不能使用积分抵扣'],
  [{ good_type: 'balance', good_num: 100, is_auth_order: 1 }, '您已完成充值认证'],
])('the order %j is refused', async (body, message) => {
  expect(await shopper('member').create(body)).toMatchObject({ status: 'error', message })
})

test('paying from the wallet takes the money once and delivers', async () => {
  const user = shopper('memberWithoutIm')
  const { order_no } = (await user.create({ good_type: 'vip', user_point: 300 })).data
  await user.pay(order_no)
  expect((await user.pay(order_no)).message).toBe('订单已支付')
  // The 300 points lower the price from 199 to 196, and the wallet goes from 500 to 304. A second
  // deduction would show here.
  expect(await user.profile()).toMatchObject({ is_vip: 1, balance: 304, point: 0 })
})

const { groupbuy, redPacket, special, selection, room } = cases

// Having several unpaid orders for one thing is allowed; the refusal comes when a further one is
// paid for.
test.each<[string, Fields, string]>([
  ['vip', {}, '您已是VIP会员！'],
  ['groupbuy', { good_id: groupbuy.paid }, '您已提交过，请勿重复提交'],
  ['red_packet', { good_id: redPacket.paid }, '您已提交过，请勿重复提交'],
  ['special', { good_id: special.paid, phone: '13800000003' }, '您已提交过，请勿重复提交'],
  ['choose_room_deposit', { good_id: room.withDeposit, choose_id: selection.open }, '您已下单，请勿重复提交'],
])('of several orders for one %s only the first is paid for', async (...row) => {
  const [good_type, good, reason] = row
  const user = shopper('memberWithoutIm')
  const orders = [0, 1, 2, 3].map(async () => (await user.create({ good_type, ...good })).data)
  const [first, second, third, last] = await Promise.all(orders)
  // The last order starts its WeChat payment before the first is paid. Later it would be refused,
  // as the third is, and there would be no notification to send.
  const { notify_url } = (await user.pay(last!.order_no, 'wechat.app')).data
  const { balance } = await user.profile()

  await user.pay(first!.order_no)
  expect(await user.pay(second!.order_no)).toMatchObject({ status: 'error', data: { message: reason } })
  expect(await user.pay(third!.order_no, 'wechat.app')).toMatchObject({ status: 'error', data: { message: reason } })
  // This payment was already in progress.
  await user.post(String(notify_url).replace('http://portal.test', ''))

  // The wallet loses the price of the first order alone; neither the refused payment nor the late
  // notification changes it.
  expect((await user.profile()).balance).toBe(Number(balance) - Number(first!.total_amount))
  const states = (await user.get<{ status_title: string }[]>('order/list')).data.map((order) => order.status_title)
  // Newest first: the last order was paid too late and is refunded, the two refused ones are
  // closed, and the first is paid.
  expect(states).toEqual(['已退款', '已关闭', '已关闭', '已支付'])
})

// Paying the first order makes the user a VIP, so the wallet attempt on the second is refused and
// the late notification leads to a refund. Both events could give the points back, yet the total
// must be 300, not 600. The balance of 301 is 500 less one price of 199.
test('a refunded order returns its points once', async () => {
  const user = shopper('memberWithoutIm')
  const { order_no: first } = (await user.create({ good_type: 'vip' })).data
  const { order_no } = (await user.create({ good_type: 'vip', user_point: 300 })).data
  const { notify_url } = (await user.pay(order_no, 'wechat.app')).data
  await user.pay(first)
  await user.pay(order_no)
  await user.post(String(notify_url).replace('http://portal.test', ''))
  expect(await user.profile()).toMatchObject({ balance: 301, point: 300 })
})

test('a paid place on top of a project is the first that its visitors see', async () => {
  const adviser = shopper('adviser')
  const project = { object_type: 'house_advisers', object_id: cases.house.shops }
  const first = async () =>
    (await adviser.get<{ advisers: Fields[] }>(`houses/get?id=${project.object_id}`)).data.advisers[0]
  // Without this check the test would also pass if the adviser had been first from the start.
  expect(await first()).not.toMatchObject({ id: accounts.adviser.id })
  await adviser.pay((await adviser.create({ good_type: 'top', ...project, good_num: 3 })).data.order_no)
  expect(await first()).toMatchObject({ id: accounts.adviser.id })
})

test('a paid group buy enrols', async () => {
  const user = shopper('member')
  const enrolled = async () => (await user.get('houses/groupbuy/get', { id: cases.groupbuy.paid })).data.enroll_count
  const before = await enrolled()
  const body = { good_type: 'groupbuy', good_id: cases.groupbuy.paid, name: '周雨桐', phone: '13800000001' }
  const { order_no } = (await user.create(body)).data
  // Creating the order does not enrol yet; the count rises by one with the payment.
  expect(await enrolled()).toBe(before)
  await user.pay(order_no)
  expect(await enrolled()).toBe(Number(before) + 1)
})

test('a WeChat payment counts after its notification, and only once', async () => {
  const user = shopper('uncertifiedAgent')
  const { order_no } = (await user.create({ good_type: 'balance', good_num: 100, is_auth_order: 1 })).data
  const { pathname, search } = new URL(String((await user.pay(order_no, 'wechat.app')).data.notify_url))
  // The helper takes a path, so the host is dropped, but the query must stay with it.
  const notice = pathname + search
  // Asking for the payment adds nothing yet. After two identical notices the balance is 100, not
  // 200, and the account has its certification.
  expect(await user.profile()).toMatchObject({ balance: 0 })
  await user.post(notice)
  await user.post(notice)
  expect(await user.profile()).toMatchObject({ balance: 100, auths: { chongzhirenzheng: { is_renzheng: 1 } } })
})

// For another user's order the answer is that it does not exist, not that access is denied.
test('an order of another user, or one above the balance, cannot be paid', async () => {
  expect((await shopper('member').pay(showcaseOrders.unpaid)).message).toBe('订单不存在')
  expect((await shopper('agent').pay(showcaseOrders.dearerThanBalance)).message).toBe('余额不足')
})
