import { detail, get, list } from '../endpoint'

/** Rental listings. */
export const rent = {
  getRentList: list('rent/list'),
  getRentRegion: get('rent/list'),
  getRentDetail: detail('rent/get'),
  getRentDetailParams: get('rent/get'),
}
