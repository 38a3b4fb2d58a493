import * as base from '../base'
import { get } from '../endpoint'
import type { PosterRecord } from '../records/content'
import { lookupQuery } from '../settings'
import type { SettingLookup } from '../settings'
import type { Row } from '../types'

/** API functions whose paths begin with "server/". */
export const server = {
  /** Loads a site setting. Unlike `getSetting`, always sends a request to the API. */
  getSettingServer: <Data = Row>(lookup: SettingLookup) =>
    base.get<Data>('server/settings', lookupQuery(lookup), { version: '', keep: true }),
  getPosterList: get<PosterRecord[]>('server/poster/list', { version: '' }),
}
