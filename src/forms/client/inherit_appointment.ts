import { picksId } from '../shared/common'
import { autocomplete, hidden, idate, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for an appointment: the client, the time, and the home to view. */
const inheritAppointment = {
  data: [
    text('name', '姓名', { sort: 0, required: true }),
    text('phone', '手机号码', { sort: 1, required: true, rules: ['isTel'] }),
    idate('date_appointment', '预约时间', { sort: 2, required: true, timer: true, past: true }),
    hidden('object_id', '房源ID', { sort: 2, required: true }),
  ],
} satisfies FormFileRecord

export default inheritAppointment

/** Returns the form in which the staff enter an appointment for a client. */
export const notedAppointment = (kind: 'houses' | 'sale' | 'rent'): FormFileRecord => ({
  url: `admin/${kind}/appointment/create`,
  inherit: [inheritAppointment],
  data: [
    autocomplete('title', '预约房源', {
      sort: 4,
      required: true,
      placeholder: '输入关键词搜索',
      ...picksId(`search/${kind}`, 'object_id'),
    }),
  ],
})
