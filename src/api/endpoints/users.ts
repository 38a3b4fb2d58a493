import * as base from '../base'
import type { CallOptions } from '../call-options'
import { get, post, postBy } from '../endpoint'
import type { PeerRecord } from '../records/chat'
import type { ClockLogRecord } from '../records/points'
import type { MenuNodeRecord } from '../records/site'
import type { LoginResultRecord, Userinfo } from '../records/user'
import type { Numeric, Params } from '../types'

const signIn: CallOptions = { version: '', anyCode: true }

/** Options for the login request after WeChat or QQ has redirected the user back to the app. */
const webSignIn: CallOptions = {
  version: '',
  keep: true,
  // Do not block taps, because the page has a cancel button.
  background: true,
  // Resolve even if the server refuses the login, because the page then shows the reason.
  anyCode: true,
}

/** API functions for the logged-in user, for logins through other services, and for the daily check-in. */
export const users = {
  // The logged-in user
  getUserProfile: get<Userinfo>('user/profile', { keep: true }),
  getUserBalance: get<{ balance?: Numeric; amount?: Numeric }>('user/balance'),
  getLoginOut: get('logout', { keep: true }),
  getImUser: get<Partial<Userinfo>>('im/user', { version: '', keep: true }),
  getSearchUser: get<PeerRecord[]>('search/user'),
  getMenuGen: (query?: Params) => base.get<MenuNodeRecord>('menu/gen', { key: 'admin_menu', ...query }, { keep: true }),
  // Replaceable, so that an older registration for push notifications never follows a newer one.
  postAppUser: post('app-user', { keep: true, background: true, once: false, replaceable: true }),

  // Logins through WeChat, Apple and QQ
  postOauthWeichatLogin: post('oauth/wechat/mapp/login', { version: '' }),
  postOauthWechatApp: post<LoginResultRecord | undefined>('oauth/wechat/app/login', signIn),
  postOauthAppleLogin: post<LoginResultRecord | undefined>('oauth/apple/login', signIn),
  getOauthWechatOfficialConfig: get('oauth/wechat/official/config', { version: '' }),
  postOauthWechatOfficialLogin: postBy<LoginResultRecord | undefined>('code', 'oauth/wechat/official/login', webSignIn),
  postOauthQqLogin: postBy<LoginResultRecord | undefined>('code', 'oauth/qq/login', webSignIn),
  postOauthbind: post('oauth/bind', { version: '' }),

  // The daily check-in, with which users earn points
  getUserClockLogs: get<ClockLogRecord>('user/clock/logs', { version: 'v2' }),
  getUserClockDays: get<{ days?: Numeric } | undefined>('user/clock/clock-days'),
  postUserClockMark: post('user/clock/mark'),
}
