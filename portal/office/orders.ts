/*
 * Defines the shape, statuses and numbering of orders, and seeds their table. Short sketches are
 * expanded into full rows in the order showcase, history, member's orders. The position in that
 * list yields both the id and the order number, so the showcase has to stay first for
 * `showcaseOrders` to point at the right rows.
 */
import type { GoodType, OrderRecord } from '@/api/records/order'
import { cases } from '../city/cases'
import { accounts } from '../city/users'
import { hoursAgo, table, times } from '../core'

/** The posted details of an order: the goods, the listing, the participant, the points. */
export type OrderAttrs = Record<string, unknown>

export interface Order extends Omit<OrderRecord, 'good_type_title' | 'status_title'> {
  user_id: number
  status: number
  /**
   * The details as an object. The seed also stores them as JSON in `good_attrs`, and a sketch can
   * override that string alone.
   */
  attrs: OrderAttrs
}

export const UNPAID = 0
export const PAID = 1
export const CLOSED = 2
export const REFUNDED = 3
/**
 * Indexed by the status constants above, so both must keep the same order.
 */
export const STATUS_TITLES = ['未支付', '已支付', '已关闭', '已退款']

export const orderNumber = (id: number) => `LJ${20260000 + id}`

export const yuan = (amount: number) => amount.toFixed(2)

/**
 * `rest` is spread over the finished row last, so it can replace any derived field.
 */
type Sketch = [type: GoodType, price: number, status: number, attrs?: OrderAttrs, rest?: Partial<Order>]

const listing = { object_type: 'sales', object_id: cases.sale.complete }
/**
 * Ten units at 9.9 make 99.00, less 10.00 for points leaves 89.00. The total is written out
 * because the seed would otherwise use the price of one unit.
 */
const tenYuanOff = { user_point_deduction_price: '10.00', total_amount: '89.00' }

/** An order for every state of the checkout. They belong to the account "agent", whose wallet contains 500 yuan. */
const SHOWCASE = {
  unpaid: ['top', 29.7, UNPAID, { ...listing, good_id: 4 }],
  withPoints: ['top', 9.9, UNPAID, { ...listing, user_point: 1000 }, { good_num: 10, ...tenYuanOff }],
  recharge: ['balance', 1, UNPAID, {}, { good_num: 200, total_amount: '200.00' }],
  dearerThanBalance: ['account_update', 1280, UNPAID, { good_id: 3 }],
  equalToBalance: ['resource_packet', 500, UNPAID, { good_id: 2 }],
  unreadableAttrs: ['top', 9.9, UNPAID, listing, { good_num: 10, ...tenYuanOff, good_attrs: '{"user_point":' }],
  paid: ['recommend', 15, PAID],
  closed: ['red', 6, CLOSED],
  refunded: ['groupbuy', 99, REFUNDED],
} satisfies Record<string, Sketch>

/** The order numbers of `SHOWCASE`. */
export const showcaseOrders = Object.fromEntries(
  Object.keys(SHOWCASE).map((name, index) => [name, orderNumber(index + 1)]),
) as Record<keyof typeof SHOWCASE, string>

/**
 * Every third order is a publication: n = 3 gives 10 yuan, while n = 4 gives a refresh for 12.
 */
const history: Sketch[] = times(14, (n) => (n % 3 ? ['refresh', 3 * n, PAID] : ['publish', 10, PAID]))
const ofMember: Sketch[] = [
  ['groupbuy', 99, UNPAID, { good_id: cases.groupbuy.paid, name: accounts.member.name, phone: '13800000001' }],
  ['red_packet', 9.9, PAID],
  ['vip', 199, PAID],
]

export const orders = table<Order>('Order', () =>
  [...Object.values<Sketch>(SHOWCASE), ...history, ...ofMember].map((sketch, index) => {
    const [good_type, price, status, attrs = {}, rest] = sketch
    // `includes` compares by reference, so the member's sketches must reach this point as the same
    // arrays, not as copies.
    return {
      id: index + 1,
      order_no: orderNumber(index + 1),
      user_id: ofMember.includes(sketch) ? accounts.member.id : accounts.agent.id,
      good_type,
      good_num: 1,
      good_price: yuan(price),
      total_amount: yuan(price),
      user_point_deduction_price: '0.00',
      attrs,
      good_attrs: JSON.stringify(attrs),
      status,
      created_at: hoursAgo(2 + index * 31.4),
      ...rest,
    }
  }),
)
