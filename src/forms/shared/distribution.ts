import type { FormFileRecord, FormSwitch } from '../types'
import { newPassword, unusedBy } from './account'
import { picksId } from './common'
import { autocomplete, choices, hidden, radio, text, textarea } from './fields'

/** Returns the form to reject a record, for example an application. The user has to enter a reason. */
export const refusal = (url: string, { reasonKey, status }: { reasonKey: string; status: number }): FormFileRecord => ({
  url,
  data: [
    textarea(reasonKey, '不通过原因', { required: true, max: 100 }),
    hidden('status', '状态', { required: true, value: status }),
  ],
})

/** Fields to add a person to a team: either an existing user (1), whom the form searches for, or a new one (2). */
export const waysToJoin = [
  radio('type', '添加方式', {
    required: true,
    options: choices([1, '关联已有会员'], [2, '添加新用户并绑定']),
    tips: '如果所需关联的会员尚未注册该网站，可使用添加新用户绑定方式',
  }),
  autocomplete('uid_title', '团队成员', {
    required: true,
    ...picksId('search/user', 'uid', { search_key: 'search' }),
    complete_key: 'nickname',
    value_key: 'id',
  }),
  hidden('uid', '会员id', { required: true }),
]

/** Fields for the phone number and the password with which the new user will log in. */
export const newcomerLogin = [
  text('phone', '手机号码', { required: true, rules: ['isTel', unusedBy('phone', '该手机号已是本站会员')] }),
  ...newPassword('设置密码', { autocomplete: 'off' }),
]

/**
 * Returns the switch that shows either the fields for an existing user or those for a new one. `alsoForNewcomer`
 * contains the keys of additional fields for a new user.
 */
export const wayChosen = (...alsoForNewcomer: string[]): FormSwitch => ({
  key: 'type',
  data: {
    key_1: ['uid_title', 'uid'],
    key_2: ['nickname', 'phone', 'password', 'password_confirmation', 'role_id', ...alsoForNewcomer],
  },
})
