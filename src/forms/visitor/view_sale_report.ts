import { hidden, radio, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** The form to complain about a resale listing. */
export default {
  url: 'sale/report/create',
  login: true,
  inherit: [inheritShareFrom],
  data: [
    radio('report_type', '举报类型', { required: true, set_data: 'report_type' }),
    textarea('content', '理由'),
    text('phone', '手机号码', { required: true, only_self: true, autocomplete: 'tel' }),
    hidden('object_id', '房源id', { required: true }),
  ],
} satisfies FormFileRecord
