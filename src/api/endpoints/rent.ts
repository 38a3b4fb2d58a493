import { detail, get, list } from '../endpoint'
import type { RentRecord } from '../records/listing'

/** Rental listings. */
export const rent = {
  getRentList: list<RentRecord>('rent/list'),
  getRentRegion: get<RentRecord[]>('rent/list'),
  getRentDetail: detail<RentRecord>('rent/get'),
  getRentDetailParams: get<RentRecord>('rent/get'),
}
