import { addMember, users } from '../../city/users'
import { isIn, isPhone, oneOf, refuse, required, validate, type Context } from '../../core'
import { isFree, newPassword } from '../shared/accounts'

/** The user id of whom a form adds: a member that it links (type 1), or a user that is created now (type 2). */
export function enlist(context: Context, hasJoined: (uid: number) => boolean): number {
  const { body } = context
  validate(body, { type: required('添加方式', oneOf(1, 2)) })
  if (Number(body.type) === 1) {
    validate(body, { uid: required('会员', isIn(context, users)) })
    return hasJoined(Number(body.uid)) ? refuse('该会员已加入，请勿重复添加') : Number(body.uid)
  }
  validate(body, {
    nickname: required('昵称', isFree(context, 'nickname')),
    phone: required('手机号', isPhone, isFree(context, 'phone')),
    ...newPassword(context),
    role_id: required('角色'),
  })
  const [nickname, phone, password] = [String(body.nickname), String(body.phone), String(body.password)]
  return addMember(context, { name: nickname, nickname, phone, password }).id
}
