import { api, type Id, type Numeric } from '@/api'
import type { OfferRecord, SpecialRoomRecord } from '@/api/records/offer'
import { hasPassed, isLaterThanNow } from './time'

type Counted = Pick<OfferRecord, 'enroll_count' | 'virtual_enrolls'>

/** Returns the displayed number of enrolments, which includes the site's virtual ones. */
export const shownCount = (offer: Counted) => (Number(offer.enroll_count) || 0) + (Number(offer.virtual_enrolls) || 0)

/** Whether the offer needs a deposit. */
export const isPaid = ({ type }: Pick<OfferRecord, 'type'>) => !!type && Number(type) !== 0

/** Whether the offer has not ended. Without a valid end date it has. */
export const isRunning = ({ date_end }: Pick<OfferRecord, 'date_end'>) => isLaterThanNow(date_end)

export const isOver = ({ date_end }: Pick<OfferRecord, 'date_end'>) => hasPassed(date_end)

/** Whether all places are taken, without virtual enrolments. An offer without a limit is never full. */
export const isFull = (taken: Numeric | undefined, places: Numeric | undefined) =>
  Number(taken ?? 0) >= Number(places ?? Infinity)

/** Logs on the server that an offer was shared, if `result` is a success. Ignores failures. */
export function logShare(result: string, object_type: string, object_id: Id) {
  if (result !== 'success') return
  api.postShareLogCreate({ object_type, object_id }).catch(() => {})
}

/** A special-price room: "3#-2-1501". */
export const roomName = ({ lh, unit, szlc, fh }: SpecialRoomRecord) =>
  `${lh ?? ''}#-${unit ? `${unit}-` : ''}${szlc ?? ''}${String(fh ?? '').padStart(fh == null ? 0 : 2, '0')}`
