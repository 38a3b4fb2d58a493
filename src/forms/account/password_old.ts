import { newPassword } from '../shared/account'
import { password } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to change the password. The user confirms the change with the old password. */
export default {
  url: 'password/modify',
  data: [
    password('custom_password', '旧密码', { required: true, autocomplete: 'current-password' }),
    ...newPassword('新密码', { compared: true }),
  ],
} satisfies FormFileRecord
