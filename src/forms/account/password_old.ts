import { newPassword } from '../shared/account'
import { password } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** A new password for the old one. */
export default {
  url: 'password/modify',
  data: [password('custom_password', '旧密码', { required: true }), ...newPassword('新密码', { compared: true })],
} satisfies FormFileRecord
