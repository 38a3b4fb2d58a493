import { captcha, hidden } from '../shared/fields'
import { opinion } from '../shared/review'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/**
 * The form to answer a question. Only users who are not logged in see the captcha. They still have to log in to submit
 * the form.
 */
export default {
  url: 'comment/create',
  submit_text: '提交回答',
  login: true,
  inherit: [inheritShareFrom],
  data: [
    opinion('答案'),
    captcha('vercode', '验证码', { required: true }),
    hidden('object_id', '问题id', { required: true }),
    hidden('object_type', '类型', { required: true, value: 'questions' }),
  ],
} satisfies FormFileRecord
