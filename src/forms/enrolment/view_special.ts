import { enrolee, idCard } from '../shared/enrolment'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to reserve a special-price home without a deposit. */
export default {
  url: 'houses/special/enroll/create',
  submit_text: '立即预约',
  login: true,
  inherit: [inheritShareFrom],
  data: [...enrolee(), idCard, hidden('house_special_id', '特价房id', { required: true })],
} satisfies FormFileRecord
