import { get } from '../endpoint'
import type { MomentRecord } from '../records/content'

/** The moments feed. */
export const aspect = {
  getMomentList: get<MomentRecord[]>('moment/list'),
  getMomentDetailParams: get<MomentRecord>('moment/get'),
  getMomentListSelf: get<MomentRecord[]>('moment/list-self'),
  getMomentListFocus: get<MomentRecord[]>('moment/list-focus'),
}
