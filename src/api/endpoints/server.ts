import * as base from '../base'
import { get } from '../endpoint'
import type { PosterRecord } from '../records/content'
import { lookupQuery } from '../settings'
import type { SettingLookup } from '../settings'
import type { Row } from '../types'

/** API functions for the posters that users can share, and for the settings of these posters. */
export const server = {
  getSettingServer: <Data = Row>(lookup: SettingLookup) =>
    base.get<Data>('server/settings', lookupQuery(lookup), { version: '', keep: true }),
  getPosterList: get<PosterRecord[]>('server/poster/list', { version: '' }),
}
