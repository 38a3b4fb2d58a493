/*
 * Logs users in and out and returns account data such as the profile and the balance. Both logins
 * check their proof first, a captcha with a password or an SMS code, and then end in `loggedIn`,
 * where `admit` issues the token. Logging out deletes the session that belongs to the request's
 * token.
 */
import { ownProfile } from '../../answers/profile'
import { shopCard } from '../../answers/shops'
import { addMember, person, users, type User } from '../../city/users'
import { isPhone, refuse, reply, required, validate, type Db, type Endpoints } from '../../core'
import { sessions, tokenOf } from '../../core/sessions'
import { admit, textedCode } from '../shared/accounts'
import { openCaptchas, solvesCaptcha } from '../site/verification'

const loggedIn = (db: Db, user: User) => reply({ message: '登录成功', data: { token: admit(db, user) } })

export const session: Endpoints = {
  'POST login'(context) {
    validate(context.body, { username: required('账号'), password: required('密码'), captcha: required('验证码') })
    if (!solvesCaptcha(context, context.body)) refuse('验证码错误')
    const [name, password] = [String(context.body.username), String(context.body.password)]
    // One input field serves for the username, the phone number and the e-mail address. If nobody
    // matches, `user` is undefined and the comparison below fails, which gives the same message as
    // a wrong password.
    const user = users.all(context).find(({ username, phone, email }) => [username, phone, email].includes(name))
    if (user?.password === password) return loggedIn(context, user)
    // Accept this captcha again, because the app only loads a new one if the captcha was wrong.
    openCaptchas(context).add(String(context.body.captcha_key))
    return refuse('账号或密码错误')
  },

  /** Logs a user in with an SMS code. A new phone number is registered as a member. */
  'POST login-by-code'(context) {
    // The code must be checked before the lookup below, because an unknown phone number creates a
    // user there.
    validate(context.body, { phone: required('手机号', isPhone), vercode: textedCode })
    const phone = String(context.body.phone)
    return loggedIn(context, users.all(context).find((user) => user.phone === phone) ?? addMember(context, { phone }))
  },

  'GET logout'(context) {
    sessions(context).delete(tokenOf(context.request))
    return reply({ message: '退出成功' })
  },

  'GET user/profile': (context) => ownProfile(context.me(), context),

  'GET user/get'(context) {
    // If both parameters are present, `share_from` takes precedence over `id`.
    const user = users.get(context, context.query.share_from ?? context.query.id)
    return { ...person(user, context), likes: shopCard(user, context).likes }
  },

  'GET user/balance': ({ me }) => ({ balance: me().balance.toFixed(2), amount: me().balance.toFixed(2) }),

  /** Creates the user's chat account if they have none. */
  'GET im/user'({ me }) {
    // An existing account id or token is kept, so repeated calls return the same pair. User 7
    // without one gets `user_7`.
    const user = me()
    user.yx_accid ||= `user_${user.id}`
    user.yx_token ||= `im-token-${user.id}`
    return { yx_accid: user.yx_accid, yx_token: user.yx_token }
  },
}
