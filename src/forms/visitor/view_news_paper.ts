import { hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** Subscribes to the property paper. The portal has no address for it, so it cannot be sent. */
export default {
  url: '',
  submit_text: '立即订阅',
  inherit: [inheritShareFrom],
  data: [text('name', '姓名'), ...leadPhone('house_intertion'), hidden('category', '订阅类型', { required: true })],
} satisfies FormFileRecord
