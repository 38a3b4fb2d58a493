import { houses } from '../city/houses'
import { isOnOffer, markets } from '../city/listings'
import { accounts } from '../city/users'
import { dayOf, daysAgo, random, table, times, type Db } from '../core'

/** A shared page, with URL and title, or a shared campaign, with type and id. */
export interface Share {
  id: number
  /** 0 for a visitor. */
  user_id: number
  /** The value of "spm" in the shared link. */
  page_code: string
  page_url?: string
  page_title?: string
  object_type?: string
  object_id?: number
  created_at: string
}

/** The number of days in the demo's statistics. */
const DAYS = 70

export const shares = table<Share>('ShareLog', (db) => {
  const { agent, adviser } = accounts
  const pages = (user_id: number, path: string, rows: { id: number; title: string }[]) =>
    rows.slice(0, 4).map(({ id, title }) => ({ user_id, page_url: `${path}?id=${id}`, page_title: title }))
  const listed = (market: 'sales' | 'rents') =>
    markets[market].all(db).filter((row) => row.user_id === agent.id && isOnOffer(row))
  const served = houses.all(db).filter(({ adviser_ids }) => adviser_ids.includes(adviser.id))
  return [
    ...pages(agent.id, '/sale/detail', listed('sales')),
    ...pages(agent.id, '/rent/detail', listed('rents')),
    ...pages(adviser.id, '/house/detail', served),
  ].map((share, at) => ({ ...share, id: at + 1, page_code: `5eed${at}`, created_at: daysAgo(DAYS) }))
})

export const VISIT = { view: 1, consultation: 2, enrolment: 3, subscription: 4 }

/** The number of actions of one type on a shared page in one day. */
export interface Visits {
  id: number
  share_id: number
  type: number
  day: string
  count: number
}

export const shareVisits = table<Visits>('ShareStat', (db) =>
  shares
    .all(db)
    .filter(({ created_at }) => created_at < daysAgo(1))
    .flatMap(({ id: share_id }) => {
      const dice = random(`visits ${share_id}`)
      const views = dice.int(3, 12)
      return times(DAYS, (number) =>
        Object.values(VISIT).map((type) => ({
          share_id,
          type,
          day: dayOf(daysAgo(number - 1)),
          count: type === VISIT.view ? dice.int(0, views) : Number(dice.chance(1.2 / type)),
        })),
      ).flat()
    })
    .map((visits, at) => ({ ...visits, id: at + 1 })),
)

/** Counts a visitor's action for the share whose link they have opened, if any. */
export function creditShare(db: Db, spm: unknown, type: number) {
  const share = shares.all(db).find(({ page_code }) => page_code === spm)
  if (share) shareVisits.insert(db, { share_id: share.id, type, day: dayOf(daysAgo(0)), count: 1 })
}
