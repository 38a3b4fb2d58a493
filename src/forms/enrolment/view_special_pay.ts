import { enrolee, idCard, orderOf } from '../shared/enrolment'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to reserve a special-price home with a deposit. */
export default {
  url: 'order/create',
  submit_text: '立即预约',
  login: true,
  inherit: [inheritShareFrom],
  data: [...enrolee(), idCard, ...orderOf('special', { idLabel: '特价房id' })],
} satisfies FormFileRecord
