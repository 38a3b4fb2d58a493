import type { EnrollRecord, OfferRecord } from '@/api/records/offer'
import { houses } from '../city/houses'
import { inTurn, picture } from '../city/sketching'
import { users } from '../city/users'
import { random, times, type Db } from '../core'
import type { Lead } from '../office/leads'

/** Odd numbers are women, as with the faces. */
function earlierEnrolee(offer: OfferRecord, number: number) {
  const dice = random(`${offer.title} ${number}`)
  const name = dice.pick([...'王李张刘陈杨黄赵吴周徐孙']) + (number % 2 ? '女士' : '先生')
  return { name, phone: String(dice.int(13_000_000_000, 13_999_999_999)), face: number + offer.id * 30 }
}

/** The public list of an offer, the latest first. Those whom its count holds beyond its `leads` are made up, and choose among `house_ids`. */
export function enrollsOf(
  db: Db,
  offer: OfferRecord,
  leads: (Lead & { house_id?: number })[],
  house_ids: number[] = [],
): EnrollRecord[] {
  const known = leads.toReversed().map((lead) => ({ ...lead, face: lead.id + 1 }))
  const earlier = times(Math.max((offer.enroll_count ?? 0) - leads.length, 0), (number) => ({
    ...earlierEnrolee(offer, number),
    user_id: 0,
    house_id: inTurn(house_ids, number),
  }))
  return [...known, ...earlier].map(({ name, phone, user_id, house_id, face }) => ({
    name,
    house: houses.all(db).flatMap(({ id, title }) => (id === house_id ? { id, title } : []))[0],
    phone: `${phone.slice(0, 3)}****${phone.slice(-4)}`,
    user: { id: user_id, avatar: users.find(db, user_id)?.avatar ?? picture('face', face) },
  }))
}
