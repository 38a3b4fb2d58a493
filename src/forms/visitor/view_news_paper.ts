import { hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** The form to subscribe to a property newspaper. It cannot be submitted, because the portal has no endpoint for it. */
export default {
  url: '',
  submit_text: '立即订阅',
  inherit: [inheritShareFrom],
  data: [text('name', '姓名'), ...leadPhone('house_intertion'), hidden('category', '订阅类型', { required: true })],
} satisfies FormFileRecord
