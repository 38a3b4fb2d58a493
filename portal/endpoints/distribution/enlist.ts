import { addMember, roles, users, type User } from '../../city/users'
import { isIn, isPhone, oneOf, refuse, required, validate, type Context } from '../../core'
import { isFree, newPassword } from '../shared/accounts'

/** The roles of new users. Administrators cannot be created with a form. */
const RECRUITS = roles.filter(({ account_type_key }) => account_type_key !== 'admin')

/**
 * Returns the id of the user whom a form adds: an existing member (type 1) or a new user (type 2). `barTo` returns why
 * a member cannot be added.
 */
export function enlist(context: Context, barTo: (user: User) => string | undefined): number {
  const { body } = context
  validate(body, { type: required('添加方式', oneOf(1, 2)) })
  if (Number(body.type) === 1) {
    validate(body, { uid: required('会员', isIn(context, users)) })
    const user = users.get(context, body.uid)
    const bar = barTo(user)
    return bar ? refuse(bar) : user.id
  }
  validate(body, {
    nickname: required('昵称', isFree(context, 'nickname')),
    phone: required('手机号', isPhone, isFree(context, 'phone')),
    ...newPassword(context),
    role_id: required('角色', oneOf(...RECRUITS.map(({ role_id }) => role_id))),
  })
  const [nickname, phone, password] = [String(body.nickname), String(body.phone), String(body.password)]
  const role = RECRUITS.find(({ role_id }) => role_id === Number(body.role_id))
  return addMember(context, { name: nickname, nickname, phone, password, ...role }).id
}
