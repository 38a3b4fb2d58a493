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
  /** The amount that the user has to pay, without the part that they pay with points. */
  total_amount: Numeric
  user_point_deduction_price?: Numeric
  /** More data about the order, as JSON. For example, `user_point` is the number of points that the user pays with. */
  good_attrs?: string
  /** 0 is unpaid and 1 is paid. `status_title` contains the name of any other state. */
  status: Numeric
  status_title: string
  created_at: string
}
