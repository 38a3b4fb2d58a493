import { freeNickname } from '../shared/account'
import { newcomerLogin, wayChosen, waysToJoin } from '../shared/distribution'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to add a member to a channel merchant: a firm whose members sell a project's homes for a commission. */
export default {
  url: 'admin/distribution/channel-member/create',
  filter_field: wayChosen('account_type'),
  data: [
    ...waysToJoin,
    freeNickname('昵称'),
    hidden('account_type', '会员类型', { required: true, value: 'member' }),
    ...newcomerLogin,
    hidden('role_id', '角色id', { required: true, value: '2' }),
  ],
} satisfies FormFileRecord
