/** The paths that the road of a request treats in a way of their own. */

/** The paths, matched exactly, whose version segment is not the build's: "v2", or none at all. */
export const versionUrl = {
  v2: [
    'push/resources',
    'push/resources/inner',
    'admin/client/list',
    'admin/client/demand/get',
    'admin/client/demand/update',
    'user/clock/logs',
  ],
  none: [
    'admin/apply/create',
    'admin/apply/delete',
    'admin/apply/list',
    'admin/apply/update',
    'admin/balance/extract/applications',
    'admin/balance/extract/apply',
    'admin/balance/extract/cancel',
    'admin/community/type/create',
    'admin/distribution/client/access-report',
    'admin/houses/list',
    'admin/lottery/winning/list',
    'admin/main/index',
    'admin/moment/check',
    'admin/plugin/list',
    'admin/plugin/menus',
    'admin/search/role',
    'check/app-version',
    'form/build',
    'get-house-phone',
    'im/user',
    'login-by-ticket',
    'minapp/url-scheme',
    'oauth/apple/login',
    'oauth/bind',
    'oauth/qq/config',
    'oauth/qq/login',
    'oauth/register',
    'oauth/unbind',
    'oauth/wechat/app/login',
    'oauth/wechat/mapp/login',
    'oauth/wechat/official/config',
    'oauth/wechat/official/login',
    'oauth/wechat/official/openid',
    'plugin/admin/coins/winning/list',
    'plugin/coins/is-show',
    'plugins',
    'send-checked-email',
    'server/poster/list',
    'server/settings',
    'switch/third-service',
    'task/end',
    'user/cert/configs',
    'user/cert/data',
    'user/cert/submit',
  ],
}

/** Posted without the loading overlay. */
export const postNoLoading = [
  'minapp/url-scheme',
  'user/cert/data',
  'share/log/create',
  'push/resources/click',
  'oauth/wechat/mapp/openid',
]

/** Not aborted by navigation. */
export const keepUrl = [
  'menu/gen',
  'push/resources/click',
  'client/action/create',
  'message/num',
  'user/profile',
  'im/user',
  'setting',
]

/** Answered to the caller whatever their code. */
export const passThrough = [
  'oauth/wechat/login',
  'oauth/wechat/app/login',
  'oauth/wechat/official/login',
  'oauth/qq/login',
  'oauth/apple/login',
  'admin/distribution/client/access-report',
]
