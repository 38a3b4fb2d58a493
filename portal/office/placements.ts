/** The places of brokers in the lists of the communities. */
import { accounts, type User } from '../city/users'
import { daysAgo, inDays, table, timeOf, type Db } from '../core'

interface Placement {
  id: number
  user_id: number
  community_id: number
  /** 0: hidden in the list. */
  is_bind: number
  is_forever_top: number
  date_top: string
}

const PLAIN = { is_bind: 1, is_forever_top: 0, date_top: '' }

/** The account "agent" has a place in every state. */
export const placements = table<Placement>('CommunityAgency', () =>
  [{}, { date_top: inDays(12) }, { date_top: daysAgo(4) }, { is_forever_top: 1 }, { is_bind: 0 }].map((state, at) => ({
    ...PLAIN,
    ...state,
    id: at + 1,
    user_id: accounts.agent.id,
    community_id: at + 1,
  })),
)

export const placementOf = (db: Db, { id: user_id }: User, community_id: number) =>
  placements.all(db).find((row) => row.user_id === user_id && row.community_id === community_id) ??
  placements.insert(db, { ...PLAIN, user_id, community_id })

/** Returns the people in a list: those with a top promotion first, and without hidden ones. */
export function ranked(people: User[], places: (Pick<Placement, 'user_id' | 'date_top'> & Partial<Placement>)[]) {
  const placeOf = ({ id }: User) => places.find(({ user_id }) => user_id === id)
  function isTopped(user: User) {
    const { is_forever_top, date_top = '' } = placeOf(user) ?? {}
    return Number(Boolean(is_forever_top) || timeOf(date_top) > Date.now())
  }
  return people.filter((user) => placeOf(user)?.is_bind !== 0).sort((one, other) => isTopped(other) - isTopped(one))
}
