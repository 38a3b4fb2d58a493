import type { FormFileRecord } from '../types'
import bindphone from './bindphone'

/** The form to add a phone number to an account without one, after a login with WeChat or QQ. */
export default {
  ...bindphone,
  url: 'login-by-code',
  submit_text: '立即绑定',
} satisfies FormFileRecord
