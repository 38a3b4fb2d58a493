import { enrolee, fromTopic } from '../shared/enrolment'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to enrol in an activity of a project. */
export default {
  url: 'houses/activity/enroll/create',
  submit_text: '立即报名',
  inherit: [inheritShareFrom],
  data: [...enrolee('house_activity'), hidden('house_activity_id', '活动id', { required: true }), fromTopic],
} satisfies FormFileRecord
