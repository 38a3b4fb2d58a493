import { hidden, idate, phone, radio, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/**
 * The form in which a broker registers a client with a project. If the client buys a home there, the broker earns a
 * commission.
 */
export default {
  url: 'admin/distribution/client/create',
  submit_text: '立即报备',
  inherit: [inheritShareFrom],
  data: [
    text('name', '姓名', { required: true }),
    phone('phone', '手机', { required: true }),
    radio('intention', '意向价格', { required: true, set_data: 'zj' }),
    idate('visit_time', '到访时间', { required: true, timer: true }),
    textarea('remark', '备注'),
    hidden('distribution_id', '分销id', { required: true }),
  ],
} satisfies FormFileRecord
