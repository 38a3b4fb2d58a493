import { siteTerms } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to log in with an SMS code. */
export default {
  url: 'login-by-code',
  submit_text: '立即登录',
  keep_code: true,
  data: [...phoneAndCode(), siteTerms('用户协议、隐私协议')],
} satisfies FormFileRecord
