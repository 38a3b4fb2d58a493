/*
 * Registers users and logs them in through an outside identity. `logInAs` looks the identity up in
 * `bindings` and either issues a token or refuses with the identity's data. The client can then
 * post that `oauth_id` to a registration or to `oauth/bind`, and `bind` stores it for the next
 * login.
 */
import { accounts, addMember, users, type User } from '../../city/users'
import {
  check,
  isPhone,
  refuse,
  reply,
  required,
  state,
  validate,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { admit, isFree, textedCode } from '../shared/accounts'

/**
 * Sent with the refusal of an identity that has no user yet, so the client can tell this case from
 * a failed login.
 */
const NO_ACCOUNT = 4020

/** The user ids by `oauth_id`, an identity at WeChat, Apple or QQ. The demo phone's own two are not bound at first. */
const bindings = state(
  () =>
    new Map([
      ['wechat-demo-bound-openid', accounts.member.id],
      ['apple-demo-bound-user', accounts.member.id],
      ['wechat-bound', accounts.member.id],
      ['qq-bound', accounts.member.id],
    ]),
)

interface Identity {
  type: 'wechat' | 'apple' | 'qq'
  /** The user's id at the provider. The demo refuses the login if the id is empty or the text "refused". */
  openid: unknown
  nickname?: unknown
  avatar?: unknown
}

function logInAs(db: Db, { type, openid, nickname = '', avatar = '' }: Identity) {
  if (!openid || openid === 'refused') refuse('授权已失效，请重新登录')
  // The type is part of the key, so equal ids at two providers stay apart. The type `wechat` with
  // the openid `bound` gives `wechat-bound`, which is among the initial entries.
  const oauth_id = `${type}-${openid}`
  const id = bindings(db).get(oauth_id)
  if (id) return reply({ message: '登录成功', data: { token: admit(db, users.get(db, id)), openid } })
  const identity = { oauth_id, type, nickname, avatar: encodeURIComponent(String(avatar)) }
  return refuse('该账号尚未绑定', NO_ACCOUNT, { ...identity, openid })
}

/**
 * Does nothing without an `oauth_id`, which lets both registration paths share one handler. An
 * identity that is already bound moves to the given user.
 */
function bind(context: Context, user: User) {
  if (context.body.oauth_id) bindings(context).set(String(context.body.oauth_id), user.id)
}

function register(context: Context) {
  const { body } = context
  validate(body, {
    nickname: required('昵称', isFree(context, 'nickname')),
    phone: required('手机号', isPhone, isFree(context, 'phone')),
    vercode: textedCode,
    password: required(
      '密码',
      check((password) => password === body.password_confirmation, '两次输入不一致'),
    ),
  })
  // Only these named fields reach the new user, whatever else was posted. An empty avatar is left
  // out, since `String` would turn a missing one into the text "undefined".
  const user = addMember(context, {
    nickname: String(body.nickname),
    phone: String(body.phone),
    password: String(body.password),
    ...(Boolean(body.avatar) && { avatar: String(body.avatar) }),
  })
  // Binding has to wait until `addMember` has returned the user, because the entry needs the new
  // id.
  bind(context, user)
  return reply({ message: '注册成功', data: { access_token: admit(context, user) } })
}

/** Registration, and the logins with WeChat, Apple and QQ. */
export const signUp: Endpoints = {
  'POST register': register,
  'POST oauth/register': register,

  'POST oauth/wechat/app/login'(context) {
    const { openId, nickname, avatarUrl } = context.body
    return logInAs(context, { type: 'wechat', openid: openId, nickname, avatar: avatarUrl })
  },
  'POST oauth/apple/login': (context) =>
    logInAs(context, { type: 'apple', openid: context.body.identityToken && context.body.user }),
  'POST oauth/wechat/official/login': (context) =>
    logInAs(context, { type: 'wechat', openid: context.body.code, nickname: '微信用户' }),
  'POST oauth/qq/login': (context) => logInAs(context, { type: 'qq', openid: context.body.code, nickname: 'QQ用户' }),

  'POST oauth/bind'(context) {
    bind(context, context.me())
    return reply({ message: '绑定成功' })
  },
}
