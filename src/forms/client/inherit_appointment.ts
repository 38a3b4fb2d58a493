import { hidden, idate, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Who comes to a viewing, and when. */
export default {
  data: [
    text('name', '姓名', { sort: 0, required: true }),
    text('phone', '手机号码', { sort: 1, required: true, rules: ['isTel'] }),
    idate('date_appointment', '预约时间', { sort: 2, required: true, timer: true, past: true }),
    hidden('object_id', '房源ID', { sort: 2, required: true }),
  ],
} satisfies FormFileRecord
