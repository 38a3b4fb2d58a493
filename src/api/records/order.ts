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

/** An order. Amounts are in yuan. */
export interface OrderRecord {
  id: number
  order_no: string
  good_type: GoodType
  good_type_title: string
  good_num: Numeric
  good_price: Numeric
  /** What is left to pay once the points are taken off. */
  total_amount: Numeric
  user_point_deduction_price?: Numeric
  /** JSON text; its `user_point` is the number of points used. */
  good_attrs?: string
  /** 0 is unpaid, 1 paid; the server names them and the others. */
  status: Numeric
  status_title: string
  created_at: string
}
