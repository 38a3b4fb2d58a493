import { enrolee, fromTopic, groupbuyTerms, orderOf } from '../shared/enrolment'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to join a group buy with a deposit. */
export default {
  url: 'order/create',
  submit_text: '立即报名',
  login: true,
  inherit: [inheritShareFrom],
  data: [...enrolee('house_groupbuy'), ...orderOf('groupbuy', { idLabel: '团购id' }), fromTopic, groupbuyTerms],
} satisfies FormFileRecord
