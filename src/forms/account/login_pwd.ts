/*
 * Describes the form to log in with a password and a captcha. One field takes an e-mail address or
 * a phone number, hence no format rule.
 */
import { siteTerms } from '../shared/account'
import { captcha, password, text } from '../shared/fields'
import type { FormFileRecord } from '../types'

export default {
  url: 'login',
  submit_text: '立即登录',
  keep_code: true,
  data: [
    text('username', '账号', { required: true, placeholder: '请输入邮箱/手机号码', autocomplete: 'username' }),
    password('password', '密码', { required: true, autocomplete: 'current-password' }),
    captcha('captcha', '验证码', { required: true }),
    siteTerms('用户协议、隐私协议'),
  ],
} satisfies FormFileRecord
