import { get, list } from '../endpoint'
import type { MomentRecord } from '../records/content'

/** The moments feed. */
export const aspect = {
  getMomentList: list<MomentRecord>('moment/list'),
  getMomentDetailParams: get<MomentRecord>('moment/get'),
  getMomentListSelf: list<MomentRecord>('moment/list-self'),
  getMomentListFocus: list<MomentRecord>('moment/list-focus'),
}
