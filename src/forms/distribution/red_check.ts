import { text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to redeem the code of a red packet, which is a voucher for a project. */
export default {
  url: 'admin/red-packet/enroll/verify',
  submit_text: '立即核销',
  data: [
    text('phone', '手机', { required: true, rules: ['isTel'] }),
    text('code', '红包码', { required: true, rules: ['isLength_10'], max: 10, min: 10, content: 'code' }),
  ],
} satisfies FormFileRecord
