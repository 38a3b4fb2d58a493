import type { OfferRecord } from '@/api/records/offer'

type Counted = Pick<OfferRecord, 'enroll_count' | 'virtual_enrolls'>

/** How many have enrolled, as cards tell it: with those that the site adds. */
export const shownCount = (offer: Counted) => (Number(offer.enroll_count) || 0) + (Number(offer.virtual_enrolls) || 0)

/** Whether a deposit is due. The type may come as a text, and "0" is free too. */
export const isPaid = ({ type }: Pick<OfferRecord, 'type'>) => Boolean(Number(type))
