import { hidden, idate, radio, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Fields for a follow-up: a note by the staff about an appointment, or about a request for a home. */
export default {
  data: [
    radio('intention', '客户意向', { required: true, set_data: 'intention' }),
    radio('gjlx', '跟进类型', { required: true, set_data: 'gjlx' }),
    radio('gjfs', '跟进方式', { required: true, set_data: 'gjfs' }),
    textarea('content', '跟进内容', { required: true }),
    idate('date_next', '下次跟进时间', { value: null, timer: true }),
    textarea('content_next', '下次跟进内容'),
    hidden('appointment_id', '预约id'),
  ],
} satisfies FormFileRecord
