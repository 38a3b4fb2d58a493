import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** Proves the number in use before it is changed, so no other can be typed. */
export default {
  url: 'phone/check',
  submit_text: '验证',
  keep_code: true,
  data: phoneAndCode({ icon: 'iconshoujihao', disabled: true }, { icon: 'iconyanzhengma' }),
} satisfies FormFileRecord
