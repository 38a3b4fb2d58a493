import { unusedBy } from '../shared/account'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to bind a new phone number to the account of the logged-in user. */
export default {
  url: 'phone/bind',
  submit_text: '绑定手机',
  keep_code: true,
  data: phoneAndCode(
    { icon: 'iconshoujihao', rules: ['isTel', unusedBy('phone', '该手机号已绑定其他账号，请更换手机号')] },
    { icon: 'iconyanzhengma' },
  ),
} satisfies FormFileRecord
