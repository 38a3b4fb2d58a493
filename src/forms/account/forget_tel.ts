import { newPassword } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to reset a forgotten password with an SMS code. Logged-in users need the code, too. */
export default {
  url: 'password/modify-by-code',
  submit_text: '立即找回',
  keep_code: true,
  data: [...phoneAndCode(), ...newPassword('重设密码')],
} satisfies FormFileRecord
