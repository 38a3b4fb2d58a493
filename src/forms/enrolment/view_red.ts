import { enrolee, fromTopic } from '../shared/enrolment'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to get a free red packet, which is a voucher for a project. */
export default {
  url: 'red-packet/enroll/create',
  submit_text: '立即领取',
  inherit: [inheritShareFrom],
  data: [...enrolee('house_red'), hidden('red_packet_id', '红包id', { required: true }), fromTopic],
} satisfies FormFileRecord
