/*
 * Describes the form to register with a nickname, a password and a phone number confirmed by code.
 * A number already in use gets a hint to log in.
 */
import { freeNickname, newPassword, siteTerms, unusedBy } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

export default {
  url: 'register',
  submit_text: '注册账号并绑定',
  keep_code: true,
  data: [
    freeNickname('用户昵称'),
    ...phoneAndCode(
      { rules: ['isTel', unusedBy('phone', '该手机号已是本站会员，可直接登录')] },
      { label: '手机验证码', code_type: 'register' },
    ),
    ...newPassword('设置密码'),
    siteTerms('用户协议、隐私协议'),
  ],
} satisfies FormFileRecord
