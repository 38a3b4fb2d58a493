import { get } from '../endpoint'
import type { RentRecord } from '../records/listing'

/** Rental listings. */
export const rent = {
  getRentList: get<RentRecord[]>('rent/list'),
  getRentDetail: get<RentRecord>('rent/get'),
}
