import './endpoints/by-path'
import { aspect } from './endpoints/aspect'
import { common } from './endpoints/common'
import { houses } from './endpoints/houses'
import { main } from './endpoints/main'
import { plugin } from './endpoints/plugin'
import { rent } from './endpoints/rent'
import { sale } from './endpoints/sale'
import { server } from './endpoints/server'
import { shop } from './endpoints/shop'
import { users } from './endpoints/users'
import { getSetting } from './settings'

/** All API functions. Each one sends a request to the server. Some requests have two names, in adjacent rows. */
export const api = {
  getSetting,
  ...common,
  ...users,
  ...plugin,
  ...server,
  ...aspect,
  ...houses,
  ...sale,
  ...rent,
  ...shop,
  ...main,
}

export type { DetailLoader, ListLoader } from './endpoint'
export { ApiError, failureText, isAborted, isGone, reportUnhandled, showFailure } from './failure'
export { latestOnly } from './latest-only'
export { getSetting, settingValue, type SettingValue } from './settings'
export type { CallOptions } from './call-options'
export type * from './types'
export { apiUrl } from './url'
