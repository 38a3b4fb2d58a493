import type { FormFieldRecord, RemoteRule } from '@/api/records/form'
import { type FieldProps, agreement, choices, password, text } from './fields'

/** Returns a rule that rejects a phone number or a nickname if a user already has it. */
export const unusedBy = (key: 'phone' | 'nickname', message: string): RemoteRule => ({
  sql: { url: 'search/user', query: { [key]: `[${key}]` }, message },
})

/** Returns a rule that rejects a phone number if no user has it. */
export const knownPhone = (message: string): RemoteRule => ({ ...unusedBy('phone', message), reverse: true })

export const freeNickname = (label: string) =>
  text('nickname', label, { required: true, rules: [unusedBy('nickname', '该昵称已被使用')] })

interface NewPassword {
  /** Lets the form check that the password and its repetition are the same. Otherwise the server does. */
  compared?: boolean
  /** "off" for the password of another user, so that the phone does not save it as the user's own. */
  autocomplete?: 'off'
}

/** Returns the fields for a new password and its repetition. */
export function newPassword(label: string, { compared, autocomplete }: NewPassword = {}): FormFieldRecord[] {
  const common: FieldProps = {
    required: true,
    rules: ['isPassword'],
    autocomplete: autocomplete ?? 'new-password',
  }
  return [
    password('password', label, {
      ...common,
      tips: '密码仅可由任意6-16位字符组成，且必须包含一个字母跟一个数字',
    }),
    password('password_confirmation', '确认密码', {
      ...common,
      ...(compared && { field: 'password' }),
    }),
  ]
}

/** Returns the checkbox to accept the site's terms of use and privacy policy. */
export const siteTerms = (label: string, props?: FieldProps) =>
  agreement('agreement', label, {
    required: true,
    options: choices(['page.user', '用户协议'], ['page.privacy', '隐私协议']),
    ...props,
  })
