/** The users' lucky draws, their opened envelopes, and the help of friends. */
import { cases } from '../city/cases'
import { accounts, usersOf } from '../city/users'
import { daysAgo, hoursAgo, random, table } from '../core'

/**
 * Builds the rows for lucky draws and envelopes: who helped the member, and who opened which
 * envelope for how much. Both seeded kinds are first listed per activity, then joined and
 * numbered, so that ids stay unique within a table.
 */
interface Play {
  id: number
  activity_id: number
  user_id: number
  created_at: string
}

/** `user_id` has helped `target_uid`. */
export interface Help extends Play {
  target_uid: number
  /** The points given. */
  team_helped: number
}

export interface Opening extends Play {
  envelope_amount: string
  /** 1 after the money has been collected. */
  envelope_status: number
}

/**
 * Helpers start again at user 42 for each activity, while ids run on: the teams of six and three
 * points give ids 1 to 6 and 7 to 9, and users 42 to 44 help with both envelopes.
 */
const helpsForMember = (...teams: [activity_id: number, points: number[]][]): Help[] =>
  teams
    .flatMap(([activity_id, points]) =>
      points.map((team_helped, at) => ({ activity_id, team_helped, user_id: 42 + at })),
    )
    .map((help, at) => ({ ...help, id: at + 1, target_uid: accounts.member.id, created_at: daysAgo(1) }))

export const drawsMade = table<Play>('LotteryJoin')

export const drawHelps = table<Help>('LotteryHelp', () => helpsForMember([cases.draw.wheel, [1, 1, 1]]))

export const envelopeHelps = table<Help>('EnvelopeHelp', () =>
  helpsForMember([cases.envelope.points, [2, 2, 1, 2, 1, 2]], [cases.envelope.both, [2, 1, 1]]),
)

/**
 * The seed consists of the two ids alone; a drawn 888 becomes "8.88".
 */
export const amountFor = (activity_id: number, user_id: number) =>
  (random(`envelope ${activity_id} ${user_id}`).int(88, 1888) / 100).toFixed(2)

export const openings = table<Opening>('EnvelopeRecord', (db) => {
  const advisers = usersOf(db, 'adviser')
    .filter(({ id }) => id !== accounts.adviser.id)
    .map(({ id }) => id)
  // Everyone but the agent has collected the money. Times restart for each envelope: 0.4 hours
  // ago, then 1.77.
  const opened = (activity_id: number, ids: number[]) =>
    ids.map((user_id, at) => ({
      activity_id,
      user_id,
      envelope_amount: amountFor(activity_id, user_id),
      envelope_status: Number(user_id !== accounts.agent.id),
      created_at: hoursAgo(0.4 + at * 1.37),
    }))
  return [
    ...opened(cases.envelope.passphrase, [...advisers, 14, 15, accounts.agent.id]),
    ...opened(cases.envelope.both, advisers.slice(0, 3)),
  ].map((opening, at) => ({ ...opening, id: at + 1 }))
})
