import { newPassword } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** Replaces a forgotten password by a texted code, which a logged-in user must give too. */
export default {
  url: 'password/modify-by-code',
  submit_text: '立即找回',
  keep_code: true,
  data: [...phoneAndCode(), ...newPassword('重设密码')],
} satisfies FormFileRecord
