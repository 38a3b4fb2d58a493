import { hidden, text } from '../shared/fields'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** The form to enrol from the page of an article. */
export default {
  url: 'news/enroll/create',
  login: true,
  inherit: [inheritShareFrom],
  data: [
    text('name', '姓名', { required: true }),
    text('phone', '手机', { required: true, rules: ['isTel'], only_self: true, autocomplete: 'tel' }),
    hidden('news_id', '资讯id', { required: true }),
  ],
} satisfies FormFileRecord
