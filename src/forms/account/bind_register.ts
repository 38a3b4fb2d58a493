import { freeNickname, newPassword, siteTerms, unusedBy } from '../shared/account'
import { hidden } from '../shared/fields'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to register after a login with WeChat, Apple or QQ that belongs to no account. */
export default {
  url: 'oauth/register',
  submit_text: '注册账号并绑定',
  keep_code: true,
  data: [
    freeNickname('昵称'),
    ...phoneAndCode(
      { rules: ['isTel', unusedBy('phone', '该手机号已是本站会员，可使用手机号绑定')] },
      { label: '手机验证码', code_type: 'register' },
    ),
    ...newPassword('设置密码'),
    siteTerms('平台用户协议'),
    hidden('oauth_id', '第三方登陆id', { value: undefined }),
    hidden('oauth_type', '第三方登陆方式', { value: undefined }),
    hidden('avatar', '第三方登陆头像', { value: undefined }),
  ],
} satisfies FormFileRecord
