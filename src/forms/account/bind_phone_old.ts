import type { FormFileRecord } from '../types'
import bindphone from './bindphone'

/** Gives a phone to a WeChat or QQ account that has none. */
export default {
  ...bindphone,
  url: 'login-by-code',
  submit_text: '立即绑定',
} satisfies FormFileRecord
