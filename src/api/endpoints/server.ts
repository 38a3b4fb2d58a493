import * as base from '../base'
import { get } from '../endpoint'
import type { PosterRecord } from '../records/content'
import { lookupQuery } from '../settings'
import type { SettingLookup } from '../settings'
import type { Row } from '../types'

/** API functions whose paths begin with "server/". The app only needs them for the posters that users can share. */
export const server = {
  /** Reads any site setting from the API, while `getSetting` reads most settings from a file. */
  getSettingServer: <Data = Row>(lookup: SettingLookup) =>
    base.get<Data>('server/settings', lookupQuery(lookup), { version: '', keep: true }),
  getPosterList: get<PosterRecord[]>('server/poster/list', { version: '' }),
}
