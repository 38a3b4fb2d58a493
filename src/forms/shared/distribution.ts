import type { FormFileRecord, FormSwitch } from '../types'
import { newPassword, unusedBy } from './account'
import { picksId } from './common'
import { autocomplete, choices, hidden, radio, text, textarea } from './fields'

/** Turns down the record that the page names, with a reason. */
export const refusal = (url: string, { reasonKey, status }: { reasonKey: string; status: number }): FormFileRecord => ({
  url,
  data: [
    textarea(reasonKey, '不通过原因', { required: true, max: 100 }),
    hidden('status', '状态', { required: true, value: status }),
  ],
})

/** The choice between linking a member (1) and creating a user (2), and the search for that member. */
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

/** What the created user logs in with. */
export const newcomerLogin = [
  text('phone', '手机号码', { required: true, rules: ['isTel', unusedBy('phone', '该手机号已是本站会员')] }),
  ...newPassword('设置密码'),
]

/** Shows the fields of the chosen way; `alsoForNewcomer` are a form's further fields of the second. */
export const wayChosen = (...alsoForNewcomer: string[]): FormSwitch => ({
  key: 'type',
  data: {
    key_1: ['uid_title', 'uid'],
    key_2: ['nickname', 'phone', 'password', 'password_confirmation', 'role_id', ...alsoForNewcomer],
  },
})
