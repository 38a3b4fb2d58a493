import type { Numeric } from '../types'

export type GoodType =
  | 'balance'
  | 'vip'
  | 'account_update'
  | 'top'
  | 'refresh'
  | 'red'
  | 'recommend'
  | 'publish'
  | 'resource_packet'
  | 'choose_room_deposit'
  | 'red_packet'
  | 'special'
  | 'groupbuy'

export type PayChannel = 'balance' | 'wechat.app' | 'alipay.app'

/** An order that a user has placed in the app. All amounts are in yuan. */
export interface OrderRecord {
  id: number
  order_no: string
  good_type: GoodType
  good_type_title: string
  good_num: Numeric
  good_price: Numeric
  /**
   * The amount of money that the user has to pay. If the user pays a part of the order with points, this part is
   * already subtracted.
   */
  total_amount: Numeric
  user_point_deduction_price?: Numeric
  /**
   * More data about the order, as a JSON text. For example, `user_point` is the number of points with which the user
   * has paid a part of the order.
   */
  good_attrs?: string
  /**
   * The state of the order, as a number: 0 is unpaid, 1 is paid, and there are others. `status_title` contains the name
   * of the state.
   */
  status: Numeric
  status_title: string
  created_at: string
}
