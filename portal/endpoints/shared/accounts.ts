/** Rules for the fields that make, prove or change an account. */
import { TEXTED_CODE, users, type User } from '../../city/users'
import { check, isPassword, repeats, required, type Context, type Db, type Rules } from '../../core'
import { issueToken } from '../../core/sessions'
import { claimLeads } from '../../office/leads'

/** The rule of a field that holds the texted code. The demo sends no texts, so its refusal tells the code. */
export const textedCode = required(
  '验证码',
  check((code) => code === TEXTED_CODE, `不正确，演示站的验证码是 ${TEXTED_CODE}`),
)

export const userWith = (db: Db, field: 'phone' | 'email' | 'nickname', value: unknown) =>
  users.all(db).find((user) => user[field] === value)

/** No other user has that phone, e-mail or nickname. */
export const isFree = (db: Db, field: 'phone' | 'email' | 'nickname', own?: User) =>
  check((text) => [undefined, own].includes(userWith(db, field, text)), '已被使用')

export const newPassword = ({ body }: Context): Rules => ({
  password: required('密码', isPassword),
  password_confirmation: repeats(body.password),
})

/** Logs a user in, who then has what their number took before. */
export function admit(db: Db, user: User): string {
  claimLeads(db, user)
  return issueToken(db, user)
}
