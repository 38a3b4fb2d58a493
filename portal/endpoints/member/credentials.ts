/*
 * Changes the account data of a user. Most handlers come from change, which finds the user,
 * validates the body, writes the new fields and then claims leads, in that order, so rejected
 * input leaves the user as it was. The handlers for a forgotten password do not call me()
 * themselves, but look the user up by phone number or e-mail address.
 */
import type { User } from '../../city/users'
import {
  check,
  isEmail,
  isPhone,
  oneOf,
  refuse,
  reply,
  required,
  validate,
  type Context,
  type Db,
  type Endpoints,
  type Handler,
  type Rules,
} from '../../core'
import { claimLeads } from '../../office/leads'
import { isFree, newPassword, textedCode, userWith } from '../shared/accounts'

/**
 * The counterpart of isFree: the value must already belong to a user.
 */
const isRegistered = (db: Db, field: 'phone' | 'email') =>
  check((text) => Boolean(userWith(db, field, text)), '尚未注册')

/**
 * Confirms an action with the number of the current account and a texted code. The same rules
 * serve checking the phone, unbinding and closing the account.
 */
const ownPhone = ({ me }: Context): Rules => ({
  phone: required(
    '手机号',
    check((text) => text === me().phone, '与当前账号不一致'),
  ),
  vercode: textedCode,
})

/** Creates a handler that changes the logged-in user. */
const change =
  (message: string, rules: (context: Context) => Rules, changes?: (body: Context['body']) => Partial<User>): Handler =>
  (context) => {
    const user = context.me()
    validate(context.body, rules(context))
    // Only the fields that changes returns reach the user, never the whole body. Without changes,
    // Object.assign gets undefined and does nothing, so "phone/check" only validates.
    Object.assign(user, changes?.(context.body))
    // Comes after the assignment, so that it works with the new phone number.
    claimLeads(context, user)
    return reply({ message })
  }

/** A user's phone number, e-mail address and password. */
export const credentials: Endpoints = {
  'POST phone/check': change('验证成功', ownPhone),
  'POST phone/bind': change(
    '绑定成功',
    (context) => ({ phone: required('手机号', isPhone, isFree(context, 'phone')), vercode: textedCode }),
    ({ phone }) => ({ phone: String(phone) }),
  ),
  'POST oauth/unbind': change(
    '解绑成功',
    (context) => ({ ...ownPhone(context), oauth_type: required('账号类型', oneOf('email')) }),
    () => ({ email: '' }),
  ),
  'POST user/close': change('已提交注销申请', ownPhone, () => ({ is_close_apply: 1 })),
  'POST user/close-cancel'({ me }) {
    // Refuses if no closing is pending, so a repeated cancellation is reported and not silently
    // accepted.
    if (!me().is_close_apply) refuse('没有可撤销的注销申请')
    me().is_close_apply = 0
    return reply({ message: '撤销成功' })
  },

  /** Confirms the address at once, because the demo sends no e-mails. */
  'GET send-checked-email'(context) {
    const user = context.me()
    // The address comes from the query because this is a GET request, so change, which reads the
    // body, does not fit.
    validate(context.query, { email: required('邮箱', isEmail, isFree(context, 'email', user)) })
    user.email = String(context.query.email)
    return reply({ message: '验证邮件已发送' })
  },

  'POST password/modify': change(
    '修改成功',
    (context) => ({
      custom_password: required(
        '旧密码',
        check((text) => text === context.me().password, '不正确'),
      ),
      ...newPassword(context),
    }),
    ({ password }) => ({ password: String(password) }),
  ),

  'POST password/modify-by-code'(context) {
    const { phone, password } = context.body
    validate(context.body, {
      phone: required('手机号', isPhone, isRegistered(context, 'phone')),
      vercode: textedCode,
      ...newPassword(context),
    })
    // The rule isRegistered has already found a user with this phone number, so the empty object
    // is only a fallback for the type.
    Object.assign(userWith(context, 'phone', phone) ?? {}, { password: String(password) })
    return reply({ message: '修改成功' })
  },

  'POST password/send-forget-email'(context) {
    validate(context.body, { email: required('邮箱', isEmail, isRegistered(context, 'email')) })
    return reply({ message: '邮件已发送' })
  },
}
