import { freeNickname } from '../shared/account'
import { newcomerLogin, wayChosen, waysToJoin } from '../shared/distribution'
import { hidden } from '../shared/fields'
import type { FormFileRecord } from '../types'

/** The form to add a member to a sales team. `pid` is the id of the member above them. */
export default {
  url: 'admin/distribution/team/member/create',
  filter_field: wayChosen(),
  data: [
    ...waysToJoin,
    freeNickname('昵称'),
    ...newcomerLogin,
    hidden('pid', '上级id'),
    hidden('role_id', '角色id', { required: true }),
  ],
} satisfies FormFileRecord
