import type { Endpoints, Handler } from './context'

const words = (text: string) => new Set(text.trim().split(/\s+/))

const secondVersion = words(`
  push/resources push/resources/inner admin/client/list admin/client/demand/get admin/client/demand/update
  user/clock/logs
`)

const unversioned = words(`
  admin/moment/check minapp/url-scheme form/build server/settings server/poster/list admin/houses/list
  plugin/coins/is-show plugin/admin/coins/winning/list admin/plugin/list admin/plugin/menus admin/apply/delete
  admin/community/type/create admin/apply/update admin/apply/create admin/apply/list admin/search/role plugins
  login-by-ticket admin/lottery/winning/list im/user oauth/wechat/mapp/login oauth/bind oauth/register
  oauth/wechat/official/config oauth/wechat/official/login oauth/apple/login user/cert/configs user/cert/data
  send-checked-email user/cert/submit admin/balance/extract/apply admin/balance/extract/applications
  admin/balance/extract/cancel switch/third-service oauth/unbind check/app-version oauth/qq/config
  oauth/wechat/official/openid oauth/qq/login get-house-phone oauth/wechat/app/login admin/main/index task/end
  admin/distribution/client/access-report
`)

/**
 * Returns the URL path of an API path. The portal has its own table of versions, so that mistakes in the app's table
 * are found.
 */
export function addressOf(path: string): string {
  if (path.startsWith('/')) return path
  const segment = unversioned.has(path) ? '' : secondVersion.has(path) ? 'v2/' : 'v1.0/'
  return `/api/${path.includes('plugin/') ? path.replace('plugin/', `plugin/${segment}`) : segment + path}`
}

/** Returns the API path of a URL path, without its version. Other URL paths are returned unchanged. */
export const pathOf = (address: string) =>
  address.startsWith('/api/') ? address.slice('/api/'.length).replace(/(?<=^|plugin\/)v[\d.]+\//, '') : address

/** Returns a function that finds the handler for a method and a URL path. */
export function routes(features: Endpoints[]) {
  const handlers = new Map<string, Handler>()
  for (const [name, handler] of features.flatMap((feature) => Object.entries(feature))) {
    const key = name.replace(/(?<= ).*/, addressOf)
    if (handlers.has(key)) throw new Error(`The endpoint "${name}" is declared twice`)
    handlers.set(key, handler)
  }
  return (method: string, address: string) =>
    handlers.get(`${method} ${address}`) ?? handlers.get(`${method} /${address.split('/')[1]}/*`)
}
