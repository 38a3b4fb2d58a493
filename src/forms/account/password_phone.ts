import { newPassword } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to change the password. The user confirms the change with an SMS code. */
export default {
  url: 'password/modify-by-code',
  keep_code: true,
  data: [...phoneAndCode({ label: '手机号' }), ...newPassword('新密码', { compared: true })],
} satisfies FormFileRecord
