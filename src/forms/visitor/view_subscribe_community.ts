import { hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** The form to subscribe to a community. */
export default {
  url: 'subscribe/community',
  submit_text: '立即订阅',
  login: true,
  inherit: [inheritShareFrom],
  data: [text('name', '姓名'), ...leadPhone('subscribe'), hidden('community_id', '小区id', { required: true })],
} satisfies FormFileRecord
