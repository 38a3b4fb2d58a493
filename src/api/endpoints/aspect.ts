import { get } from '../endpoint'
import type { MomentRecord } from '../records/content'

/** API functions for moments: short posts by brokers and sales advisers. */
export const aspect = {
  getMomentList: get<MomentRecord[]>('moment/list'),
  getMomentDetailParams: get<MomentRecord>('moment/get'),
  getMomentListSelf: get<MomentRecord[]>('moment/list-self'),
  getMomentListFocus: get<MomentRecord[]>('moment/list-focus'),
}
