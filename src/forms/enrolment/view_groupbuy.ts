import { enrolee, fromTopic, groupbuyTerms } from '../shared/enrolment'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to join a group buy without a deposit. */
export default {
  url: 'houses/groupbuy/enroll/create',
  submit_text: '立即报名',
  inherit: [inheritShareFrom],
  data: [
    ...enrolee('house_groupbuy'),
    hidden('house_groupbuy_id', '团购id', { required: true }),
    fromTopic,
    groupbuyTerms,
  ],
} satisfies FormFileRecord
