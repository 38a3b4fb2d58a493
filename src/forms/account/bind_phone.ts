import { knownPhone } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to log in to an existing account by phone. The page then binds the WeChat, Apple or QQ login to it. */
export default {
  url: 'login-by-code',
  submit_text: '立即绑定',
  keep_code: true,
  data: phoneAndCode(
    {
      icon: 'iconshoujihao',
      rules: ['isTel', knownPhone('该手机号尚未注册，请使用注册并绑定操作')],
    },
    { icon: 'iconyanzhengma' },
  ),
} satisfies FormFileRecord
