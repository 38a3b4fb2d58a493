import * as base from '../base'
import { get, getBare, post, postBare, postBy } from '../endpoint'
import type { PeerRecord } from '../records/chat'
import type { ClockLogRecord } from '../records/points'
import type { MenuNodeRecord } from '../records/site'
import type { LoginResultRecord, Userinfo } from '../records/user'
import type { Numeric, Params } from '../types'

/** The logged-in user, logins through other services, the daily clock-in. */
export const users = {
  // The user
  getUserProfile: getBare<Userinfo>('user/profile'),
  getUserBalance: getBare<{ balance?: Numeric; amount?: Numeric }>('user/balance'),
  getLoginOut: getBare('logout'),
  getImUser: getBare<Partial<Userinfo>>('im/user'),
  getSearchUser: get<PeerRecord[]>('search/user'),
  getMenuGen: (query?: Params) => base.get<MenuNodeRecord>('menu/gen', { key: 'admin_menu', ...query }),
  postAppUser: post('app-user'),

  // Logins through WeChat, Apple and QQ
  postOauthWeichatLogin: post('oauth/wechat/mapp/login'),
  postOauthWechatApp: post<LoginResultRecord | null>('oauth/wechat/app/login'),
  postOauthAppleLogin: post<LoginResultRecord | null>('oauth/apple/login'),
  getOauthWechatOfficialConfig: getBare('oauth/wechat/official/config'),
  postOauthWechatOfficialLogin: postBy<LoginResultRecord | null>('code', 'oauth/wechat/official/login'),
  postOauthQqLogin: postBy<LoginResultRecord | null>('code', 'oauth/qq/login'),
  postOauthbind: post('oauth/bind'),

  // Daily clock-in
  getUserClockLogs: get<ClockLogRecord>('user/clock/logs'),
  getUserClockDays: get<{ days?: Numeric } | null>('user/clock/clock-days'),
  postUserClockMark: postBare('user/clock/mark'),
}
