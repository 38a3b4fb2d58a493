import { get, list } from '../endpoint'

/** The moments feed. */
export const aspect = {
  getMomentList: list('moment/list'),
  getMomentDetailParams: get('moment/get'),
  getMomentListSelf: list('moment/list-self'),
  getMomentListFocus: list('moment/list-focus'),
}
