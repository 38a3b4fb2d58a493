/*
 * Takes an order from creation to payment. Creating checks the goods, takes the points and stores
 * the order as UNPAID. Paying checks the goods again and then either settles from the wallet at
 * once or hands over to a payment app, whose notice later finds the order through awaitedNotices.
 * An order ends in settle, which delivers and marks it PAID, or in callOff, which closes or
 * refunds it. Both paths depend on order.status, so it must be checked before either is called.
 */
import type { GoodType } from '@/api/records/order'
import { users, type User } from '../../city/users'
import {
  isPositive,
  list,
  mine,
  oneOf,
  refuse,
  refuseFor,
  reply,
  required,
  state,
  validate,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { goods } from '../../office/goods'
import {
  CLOSED,
  orderNumber,
  orders,
  PAID,
  REFUNDED,
  STATUS_TITLES,
  UNPAID,
  yuan,
  type Order,
} from '../../office/orders'
import { movePoints } from '../../office/points'
import { setting } from '../../settings'
import { provenPhone } from '../shared/taking'

/** The orders for which WeChat Pay or Alipay will report the payment, by the secret in `notify_url`. */
const awaitedNotices = state(() => new Map<string, Order>())

/** The site settings that require an SMS code for an enrolment, by type of goods. */
const CODE_SWITCHES = new Map<unknown, string>([
  ['groupbuy', 'house_groupbuy'],
  ['red_packet', 'house_red'],
])

/**
 * Leaves out attrs, which the order also holds as JSON text in good_attrs.
 */
const view = ({ attrs: _attrs, ...order }: Order) => ({
  ...order,
  good_type_title: goods[order.good_type].title,
  status_title: STATUS_TITLES[order.status],
})

/**
 * Another user's order gets the same answer as one that does not exist.
 */
const myOrder = (context: Context, order_no: unknown) =>
  orders.all(context).find((order) => mine(order, context) && order.order_no === order_no) ?? refuse('订单不存在')

/** Takes the points from the user, and returns their value in yuan. */
function spendPoints(db: Db, user: User, points: number, amount: number): number {
  // Comes before the settings are read, so orders without points work even when the deduction is
  // switched off.
  if (!points) return 0
  const rule = (name: string) => Number(setting(db, `points.user_point_${name}`))
  const worth = Number(yuan(points * rule('money_rate')))
  if (!rule('deduct_switch') || amount < rule('deduct_min_amount')) refuse('该订单不能使用积分抵扣')
  // The lower bound matters: with a negative number, movePoints would add points instead of taking
  // them.
  if (!(points > 0 && points <= user.point)) refuse('积分不足')
  // With an amount of 200 and a rate of 10, the points may be worth at most 20 yuan. All refusals
  // come before movePoints, so a refused order costs no points.
  if (worth > (amount * rule('deduct_max_rate')) / 100) refuse('超出本单可用积分上限')
  movePoints(db, user, -points, '订单积分抵扣')
  return worth
}

/**
 * Rebuilds the purchase from the stored order, in the shape that "order/create" uses. The user
 * comes from the order and not from the request, because a payment notice has no logged-in buyer.
 */
const purchaseOf = (db: Db, { user_id, attrs, good_num }: Order) => ({
  db,
  user: users.get(db, user_id),
  attrs,
  quantity: Number(good_num),
})

/** Returns why the order can no longer be delivered, if so. */
const whyNot = (db: Db, order: Order) => goods[order.good_type].whyNot?.(purchaseOf(db, order))

function settle(db: Db, order: Order) {
  // Delivery comes first, so if it throws, the order does not count as paid.
  goods[order.good_type].deliver?.(purchaseOf(db, order))
  order.status = PAID
}

/** Closes an order without delivering it, and refunds its points. */
function callOff(db: Db, order: Order, status: number) {
  const points = Number(order.attrs.user_point ?? 0)
  // Points go back only while the order is UNPAID. The status changes right after, so a second
  // call does not return them again.
  if (order.status === UNPAID && points) movePoints(db, users.get(db, order.user_id), points, '订单关闭退回')
  order.status = status
}

function payFromWallet(context: Context, order: Order) {
  const [user, amount] = [context.me(), Number(order.total_amount)]
  // Topping up the wallet from the wallet itself would make no sense.
  if (order.good_type === 'balance') refuse('充值订单不能使用余额支付')
  if (user.balance < amount) refuse('余额不足')
  // Settles before taking the money, so a delivery that throws leaves the balance unchanged.
  settle(context, order)
  user.balance = Number(yuan(user.balance - amount))
  return reply({ message: '支付成功' })
}

/** Returns the data for the payment service. It calls `notify_url` after the payment. */
function handOver(context: Context, order: Order) {
  const secret = crypto.randomUUID().slice(0, 8)
  awaitedNotices(context).set(secret, order)
  const notify_url = `${context.url.origin}/api/v1.0/order/paid?secret=${secret}`
  // All values are strings, because "order/pay" may pass the object to URLSearchParams.
  return { out_trade_no: order.order_no, total_amount: String(order.total_amount), notify_url }
}

export const ordering: Endpoints = {
  'POST order/create'(context) {
    const user = context.me()
    validate(context.body, {
      good_type: required('商品类型', oneOf(...Object.keys(goods))),
      good_num: required('数量', isPositive),
      ...('phone' in context.body && provenPhone(context, CODE_SWITCHES.get(context.body.good_type))),
    })
    // What remains in attrs is stored with the order, so the SMS code is taken out. The field
    // user_point stays in, because callOff reads it there to return the points.
    const { good_type: type, good_num, vercode: _code, ...attrs } = context.body
    const [good_type, quantity] = [type as GoodType, Number(good_num)]
    const purchase = { db: context, user, attrs, quantity }
    refuseFor(goods[good_type].whyNot?.(purchase))
    const price = Number(yuan(goods[good_type].price(purchase)))
    // Points are taken only after the goods are known to be available and priced. For example, a
    // price of 50, a quantity of 2 and points worth 5 yuan give a total of 95.
    const deduction = spendPoints(context, user, Number(attrs.user_point ?? 0), price * quantity)
    const order = orders.insert(context, {
      order_no: '',
      user_id: user.id,
      good_type,
      good_num: quantity,
      good_price: yuan(price),
      total_amount: yuan(price * quantity - deduction),
      user_point_deduction_price: yuan(deduction),
      attrs,
      good_attrs: JSON.stringify(attrs),
      status: UNPAID,
    })
    // The number is made from the id, which exists only after the insert.
    order.order_no = orderNumber(order.id)
    return { order_no: order.order_no, total_amount: order.total_amount }
  },

  'GET order/get': (context) => view(myOrder(context, context.query.order_no)),

  'GET order/list': list(orders, { where: mine, view, order: 'created_at.desc', size: 10 }),

  'POST order/pay'(context) {
    const { order_no, pay_channel } = context.body
    validate(context.body, { pay_channel: required('支付方式', oneOf('balance', 'wechat.app', 'alipay.app')) })
    const order = myOrder(context, order_no)
    if (order.status !== UNPAID) refuse(`订单${STATUS_TITLES[order.status]}`)
    // The goods may have become unavailable since the order was created. The order must be closed
    // before refuse, which ends the request.
    const reason = whyNot(context, order)
    if (reason) {
      callOff(context, order, CLOSED)
      refuse(reason)
    }
    if (pay_channel === 'balance') return payFromWallet(context, order)
    const orderInfo = handOver(context, order)
    // WeChat Pay gets the fields as an object, Alipay the same fields as one query string.
    return pay_channel === 'wechat.app' ? orderInfo : reply({ message: String(new URLSearchParams(orderInfo)) })
  },

  'POST order/paid'(context) {
    const order = awaitedNotices(context).get(context.query.secret ?? '') ?? refuse('订单不存在')
    // A repeated notice for a PAID order matches neither branch and changes nothing.
    if (order.status === UNPAID && !whyNot(context, order)) settle(context, order)
    // The goods were sold or paid for otherwise while the buyer was in the payment app, so refund the order.
    else if (order.status !== PAID) callOff(context, order, REFUNDED)
  },
}
