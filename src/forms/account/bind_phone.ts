import { knownPhone } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** Ties a WeChat or QQ log-in to the account that has this phone. */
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
