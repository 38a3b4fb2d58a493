import { text } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'
import inheritVote from './inherit_vote'

/** The form in which users enter themselves as a candidate in a vote. */
export default {
  url: 'admin/vote/object/enroll',
  submit_text: '立即报名',
  inherit: [inheritVote, inheritShareFrom],
  data: [text('title', '姓名', { sort: 0, required: true })],
} satisfies FormFileRecord
