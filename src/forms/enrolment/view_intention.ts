import { hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to subscribe to one category of news about a project. */
export default {
  url: 'houses/intention/create',
  submit_text: '立即订阅',
  inherit: [inheritShareFrom],
  data: [
    text('name', '姓名'),
    ...leadPhone('house_intertion'),
    hidden('house_id', '楼盘id', { required: true }),
    hidden('category', '订阅类型', { required: true }),
  ],
} satisfies FormFileRecord
