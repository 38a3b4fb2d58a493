import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to verify the current phone number before the user changes it. The number itself cannot be edited here. */
export default {
  url: 'phone/check',
  submit_text: '验证',
  keep_code: true,
  data: phoneAndCode({ icon: 'iconshoujihao', disabled: true }, { icon: 'iconyanzhengma' }),
} satisfies FormFileRecord
