import { get, list } from '../endpoint'
import type { MomentRecord } from '../records/content'

/** The moments feed. */
export const aspect = {
  getMomentList: list<MomentRecord>('moment/list'),
  getMomentDetailParams: get('moment/get'),
  getMomentListSelf: list('moment/list-self'),
  getMomentListFocus: list('moment/list-focus'),
}
