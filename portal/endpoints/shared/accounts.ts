/** Rules for the fields with which users register, log in or change their account. */
import { TEXTED_CODE, users, type User } from '../../city/users'
import { check, isPassword, repeats, required, type Context, type Db, type Rules } from '../../core'
import { issueToken } from '../../core/sessions'
import { claimLeads } from '../../office/leads'

/** The rule for an SMS code. Its error message contains the code, because the demo sends no text messages. */
export const textedCode = required(
  '验证码',
  check((code) => code === TEXTED_CODE, `不正确，演示站的验证码是 ${TEXTED_CODE}`),
)

export const userWith = (db: Db, field: 'phone' | 'email' | 'nickname', value: unknown) =>
  users.all(db).find((user) => user[field] === value)

/** Checks that no other user has this phone number, e-mail address or nickname. */
export const isFree = (db: Db, field: 'phone' | 'email' | 'nickname', own?: User) =>
  check((text) => [undefined, own].includes(userWith(db, field, text)), '已被使用')

export const newPassword = ({ body }: Context): Rules => ({
  password: required('密码', isPassword),
  password_confirmation: repeats(body.password),
})

/** Logs a user in, and assigns them the leads that they have sent before with their phone number. */
export function admit(db: Db, user: User): string {
  claimLeads(db, user)
  return issueToken(db, user)
}
