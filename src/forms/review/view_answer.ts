import { captcha, hidden } from '../shared/fields'
import { opinion } from '../shared/review'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'

/** Answers a question. Only a visitor sees the captcha, and must log in before sending anyway. */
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
