import { hidden, idate, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for an appointment: the name of the visitor, the time, and the home to view. */
export default {
  data: [
    text('name', '姓名', { sort: 1, icon: 'iconxingming' }),
    idate('date_appointment', '预约时间', { sort: 15, required: true, icon: 'calendar', timer: true }),
    hidden('object_type', '预约模型', { sort: 20, required: true }),
    hidden('object_id', '关联id', { sort: 25, required: true }),
  ],
} satisfies FormFileRecord
