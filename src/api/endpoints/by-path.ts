/**
 * Sets the request options, such as the API version, for the endpoints that have no API function in `api`. The app
 * sends requests to them by their path, for example when the user submits a form.
 */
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
