import { api, type Id, type Numeric } from '@/api'
import type { OfferRecord, SpecialRoomRecord } from '@/api/records/offer'
import { hasPassed, isLaterThanNow } from './time'

type Counted = Pick<OfferRecord, 'enroll_count' | 'virtual_enrolls'>

/**
 * Returns the number of enrolments that users see. It includes `virtual_enrolls`, a number that the site adds to make
 * the offer look more popular.
 */
export const shownCount = (offer: Counted) => (Number(offer.enroll_count) || 0) + (Number(offer.virtual_enrolls) || 0)

/** Whether users have to pay a deposit to enrol in the offer. For a free offer, `type` is 0 or "0". */
export const isPaid = ({ type }: Pick<OfferRecord, 'type'>) => !!type && Number(type) !== 0

/** Whether the offer's end date is in the future. An offer without a valid end date is neither running nor over. */
export const isRunning = ({ date_end }: Pick<OfferRecord, 'date_end'>) => isLaterThanNow(date_end)

export const isOver = ({ date_end }: Pick<OfferRecord, 'date_end'>) => hasPassed(date_end)

/** Whether an offer is full. `taken` counts only real enrolments, not the invented ones in `virtual_enrolls`. */
export const isFull = (taken: Numeric | undefined, places: Numeric | undefined) =>
  Number(taken ?? 0) >= Number(places ?? Infinity)

/** Reports to the server that the user has shared an offer, if `result` is "success". Ignores failed requests. */
export function logShare(result: string, object_type: string, object_id: Id) {
  if (result !== 'success') return
  api.postShareLogCreate({ object_type, object_id }).catch(() => {})
}

/** Returns the name of a special-price home. "3#-2-1501" is home 01 on floor 15, at entrance 2 of building 3. */
export const roomName = ({ lh, unit, szlc, fh }: SpecialRoomRecord) =>
  `${lh ?? ''}#-${unit ? `${unit}-` : ''}${szlc ?? ''}${String(fh ?? '').padStart(fh == null ? 0 : 2, '0')}`
