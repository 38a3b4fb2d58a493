import { newPassword } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** A new password for a texted code. */
export default {
  url: 'password/modify-by-code',
  keep_code: true,
  data: [...phoneAndCode({ label: '手机号' }), ...newPassword('新密码', { compared: true })],
} satisfies FormFileRecord
