import { hidden } from '../shared/fields'
import { phoneAndCode } from '../shared/phone'
import type { FormFileRecord } from '../types'

/** The form to unbind the e-mail address from the account. */
export default {
  url: 'oauth/unbind',
  keep_code: true,
  data: [...phoneAndCode({ disabled: true }), hidden('oauth_type', '账号类型', { required: true })],
} satisfies FormFileRecord
