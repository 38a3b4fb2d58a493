import { api, type Id, type Numeric } from '@/api'
import type { OfferRecord, SpecialRoomRecord } from '@/api/records/offer'
import { hasPassed, isLaterThanNow } from './time'

type Counted = Pick<OfferRecord, 'enroll_count' | 'virtual_enrolls'>

/** How many have enrolled, as cards tell it: with those that the site adds. */
export const shownCount = (offer: Counted) => (Number(offer.enroll_count) || 0) + (Number(offer.virtual_enrolls) || 0)

/** Whether a deposit is due. The type may come as a text, and "0" is free too. */
export const isPaid = ({ type }: Pick<OfferRecord, 'type'>) => !!type && Number(type) !== 0

/** An offer without a readable end is not running. */
export const isRunning = ({ date_end }: Pick<OfferRecord, 'date_end'>) => isLaterThanNow(date_end)

export const isOver = ({ date_end }: Pick<OfferRecord, 'date_end'>) => hasPassed(date_end)

/** By the real count alone. An offer that names no number of places is never full. */
export const isFull = (taken: Numeric | undefined, places: Numeric | undefined) =>
  Number(taken ?? 0) >= Number(places ?? Infinity)

/** For a share sheet's result: tells the server that the offer was shared. Nobody hears of a failure. */
export function logShare(result: string, object_type: string, object_id: Id) {
  if (result !== 'success') return
  api.postShareLogCreate({ object_type, object_id }).catch(() => {})
}

/** A special-price room: "3#-2-1501". */
export const roomName = ({ lh, unit, szlc, fh }: SpecialRoomRecord) =>
  `${lh ?? ''}#-${unit ? `${unit}-` : ''}${szlc ?? ''}${String(fh ?? '').padStart(fh == null ? 0 : 2, '0')}`
