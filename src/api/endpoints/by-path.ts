/** Endpoints without a function: forms, searches and links name them by their path alone. */
import { special } from '../special'
import { newestIn } from '../trace'

special('admin/client/demand/update', { version: 'v2' })
special('oauth/wechat/login', { anyCode: true })
special('oauth/wechat/mapp/openid', { background: true })

for (const path of [
  'admin/apply/create',
  'admin/apply/update',
  'admin/community/type/create',
  'admin/lottery/winning/list',
  'admin/search/role',
  'login-by-ticket',
  'oauth/qq/config',
  'oauth/register',
  'oauth/unbind',
  'oauth/wechat/official/openid',
  'switch/third-service',
  'user/cert/submit',
])
  special(path, { version: '' })

// Whoever leaves a login page does not want to be logged in any more.
for (const path of ['login', 'login-by-code', 'login-by-ticket', 'oauth/register', 'phone/check', 'register'])
  special(path, { keep: false })

for (const [path, list] of Object.entries({
  'admin/distribution/client/create': 'admin/distribution/client/list-self',
  'admin/distribution/commission/application/create': 'admin/distribution/commission/application/list-channel',
}))
  special(path, { trace: newestIn(list) })
