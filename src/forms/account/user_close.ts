import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to request that the account is closed. */
export default {
  url: 'user/close',
  keep_code: true,
  data: phoneAndCode({ label: '手机号', rules: [] }, { code_type: 'close' }),
} satisfies FormFileRecord
