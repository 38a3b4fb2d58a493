import { enrolee, fromTopic, orderOf } from '../shared/enrolment'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to buy a red packet, which is a voucher for a project. */
export default {
  url: 'order/create',
  submit_text: '立即报名',
  login: true,
  inherit: [inheritShareFrom],
  data: [...enrolee('house_red'), ...orderOf('red_packet', { idLabel: '红包id', typeLabel: '订单类型' }), fromTopic],
} satisfies FormFileRecord
