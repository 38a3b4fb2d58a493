import { contactName, contactPhone } from '../shared/common'
import { section, text, textarea } from '../shared/fields'
import type { FormFileRecord } from '../types'

const PRIVATE = '仅自己可以看到,不会显示在前台页面上。'

/** Fields for the contact person, and for data that only the publisher sees, such as the landlord's phone number. */
export default {
  data: [
    section('其他', 9500),
    contactName('xingming', '联系人', { sort: 9510 }),
    contactPhone('phone', { sort: 9520 }),
    text('fd_name', '房东姓名', { sort: 9530, tips: PRIVATE }),
    text('fd_phone', '房东电话', { sort: 9540, rules: ['isTel'], tips: PRIVATE }),
    textarea('fd_note', '内部备注', { sort: 9550, max: 500 }),
  ],
} satisfies FormFileRecord
