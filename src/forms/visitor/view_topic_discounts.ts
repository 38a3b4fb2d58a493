import { siteTerms } from '../shared/account'
import { regionPicker } from '../shared/common'
import { cascader, hidden, text } from '../shared/fields'
import { leadPhone } from '../shared/phone'
import type { FormFileRecord } from '../types'
import inheritShareFrom from './inherit_share_from'

/** The form to ask for help in finding a home, on a landing page (a "topic"). */
export default {
  url: 'houses/help/create',
  submit_text: '立即找房',
  inherit: [inheritShareFrom],
  data: [
    cascader('price', '意向总价', { required: true, set_data: 'zj', value_key: 'key' }),
    regionPicker({ label: '意向区域' }),
    text('house_title', '意向楼盘'),
    text('name', '姓名'),
    ...leadPhone('house_help'),
    hidden('topic_id', '专题id', { required: true }),
    siteTerms('协议', { sort: 100 }),
  ],
} satisfies FormFileRecord
