import type { HouseEnrollRecord } from '@/api/records/house'
import type { EnrollRecord, OfferRecord } from '@/api/records/offer'
import { houses, type House } from '../city/houses'
import { inTurn, picture } from '../city/sketching'
import { users } from '../city/users'
import { hoursAgo, random, times, type Db } from '../core'
import { appointments, projectSubscriptions, type Lead } from '../office/leads'

/** Makes up a participant. Odd numbers are women, as in the pictures of faces. */
function earlierEnrolee(offer: Pick<OfferRecord, 'id' | 'title'>, number: number) {
  const dice = random(`${offer.title} ${number}`)
  const name = dice.pick([...'王李张刘陈杨黄赵吴周徐孙']) + (number % 2 ? '女士' : '先生')
  return { name, phone: String(dice.int(13_000_000_000, 13_999_999_999)), face: number + offer.id * 30 }
}

/**
 * Returns the public list of an offer's participants. If its count exceeds the number of `leads`, the rest is made up
 * and spread over `house_ids`.
 */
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

/** Returns a project's latest bookings and subscriptions, newest first. Some recent ones are made up. */
export function recentEnrolls(house: House, db: Db): HouseEnrollRecord[] {
  const told = (action: string) => (lead: Lead) => ({
    client_name: `${lead.name[0] ?? ''}**`,
    action,
    action_at: lead.created_at,
  })
  const earlier = times(house.adviser_ids.length ? 4 : 0, (number) => ({
    client_name: earlierEnrolee(house, number).name,
    action: inTurn(['预约看房', '开盘提醒', '降价提醒'], number),
    action_at: hoursAgo(number * number * 2.5),
  }))
  return [
    ...appointments
      .all(db)
      .filter((row) => row.object_type === 'houses' && row.object_id === house.id)
      .map(told('预约看房')),
    ...projectSubscriptions
      .all(db)
      .filter((row) => row.house_id === house.id)
      .map(told('楼盘订阅')),
    ...earlier,
  ].sort((a, b) => b.action_at.localeCompare(a.action_at))
}
