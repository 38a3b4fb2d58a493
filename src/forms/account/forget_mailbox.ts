import { text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to request an e-mail with which the user can reset their password. */
export default {
  url: 'password/send-forget-email',
  submit_text: '发送邮箱验证',
  data: [text('email', '邮箱账户', { required: true, rules: ['isEmail'], autocomplete: 'email' })],
} satisfies FormFileRecord
