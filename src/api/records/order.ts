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

/** An order that the user has placed. All amounts are in yuan. */
export interface OrderRecord {
  id: number
  order_no: string
  good_type: GoodType
  good_type_title: string
  good_num: Numeric
  good_price: Numeric
  /** The amount that the user pays, after the discount for their points. */
  total_amount: Numeric
  user_point_deduction_price?: Numeric
  /** Further data of the order, as JSON. `user_point` in it is the number of points that the user has spent. */
  good_attrs?: string
  /** The state of the order: 0 is unpaid, 1 is paid. `status_title` has the name of each state. */
  status: Numeric
  status_title: string
  created_at: string
}
