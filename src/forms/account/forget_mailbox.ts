import { text } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** Asks for the e-mail that recovers a password. */
export default {
  url: 'password/send-forget-email',
  submit_text: '发送邮箱验证',
  data: [text('email', '邮箱账户', { required: true, rules: ['isEmail'] })],
} satisfies FormFileRecord
