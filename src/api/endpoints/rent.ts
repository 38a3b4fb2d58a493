import { get } from '../endpoint'
import type { RentRecord } from '../records/listing'

/** API functions for rental listings. */
export const rent = {
  getRentList: get<RentRecord[]>('rent/list'),
  getRentRegion: get<RentRecord[]>('rent/list'),
  getRentDetail: get<RentRecord>('rent/get'),
  getRentDetailParams: get<RentRecord>('rent/get'),
}
