import { siteTerms } from '../shared/account'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import viewAppointment from './view_appointment'

/** The form to book a viewing of a project, on the page of a lucky draw. */
export default {
  ...viewAppointment,
  submit_text: '立即预约看房',
  data: [
    ...viewAppointment.data,
    siteTerms('协议', { sort: 100 }),
    hidden('from_tag', '标识'),
    hidden('from_tag_id', '活动id'),
  ],
} satisfies FormFileRecord
