/** Sets the options of requests that the app sends by path, as in `api.sendForm('admin/apply/create', input)`. */
import { setCallOptions } from '../call-options'

setCallOptions('admin/client/demand/update', { version: 'v2' })
setCallOptions('oauth/wechat/login', { anyCode: true })
setCallOptions('oauth/wechat/mapp/openid', { background: true })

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
  setCallOptions(path, { version: '' })
