/** Likes, favourites and votes are called reactions. A person whom the user follows is also a favourite. */
import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { Id } from '@/api'
import { REQUESTED_AT } from '@/api/request'

/** The fields that count a record's reactions. `own` counts those of the user, `total` those of all users. */
const FIELDS = {
  like: { own: 'auth_is_like', total: 'likes' },
  bookmark: { own: 'is_bookmark', total: 'marked_users_count' },
  vote: { own: 'auth_voted', total: 'votes' },
} as const

/** A like, a favourite or a vote. `type` and `id` identify the record, such as "news" and 12. */
export interface Reaction {
  kind: keyof typeof FIELDS
  type?: string
  id?: Id
}

/** A like or favourite that the user has just added or removed. */
interface Change {
  /** 1 if the user has added the like or favourite, 0 if they have removed it. */
  times: number
  /** When the server confirmed the change, as a value of `performance.now()`. `Infinity` until then. */
  confirmedAt: number
}

const isUnconfirmed = (change?: Change) => change?.confirmedAt === Infinity

const keyOf = ({ kind, type, id }: Reaction) => `${kind} ${type} ${id}`

/** The store for the user's latest reactions, which the loaded records do not contain yet. */
export const useReactionsStore = defineStore('reactions', () => {
  const changes = shallowReactive(new Map<string, Change>())
  /** The times of the user's votes for each candidate, as values of `performance.now()`. */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /**
   * Returns how many likes, favourites or votes a record has now: those of the user (`times`), and those of all users
   * (`total`).
   */
  function stateOf(record: object, reaction: Reaction): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const { own, total } = FIELDS[reaction.kind]
    const recordedTimes = Number(fields[own]) || 0
    const recordedTotal = Number(fields[total]) || 0
    const requestedAt = Number(fields[REQUESTED_AT] ?? 0)
    const isMissingInRecord = (time: number) => time > requestedAt
    const change = changes.get(keyOf(reaction))
    const newVotes = (votes.get(keyOf(reaction)) ?? []).filter(isMissingInRecord)
    const times = change && isMissingInRecord(change.confirmedAt) ? change.times : recordedTimes + newVotes.length
    return { times, total: recordedTotal + times - recordedTimes }
  }

  /** Returns a copy of the record with the current numbers of likes, favourites or votes. */
  function withOwnReaction<Target extends object>(record: Target, reaction: Reaction): Target {
    const { times, total } = stateOf(record, reaction)
    const fields = FIELDS[reaction.kind]
    return { ...record, [fields.own]: times, [fields.total]: total }
  }

  /**
   * Applies an optimistic update of a like or favourite. After the response, call the returned function: with true to
   * keep the change, or with false to roll it back.
   */
  function applyOptimistically(reaction: Reaction, times: number): (isConfirmed: boolean) => void {
    const key = keyOf(reaction)
    const before = changes.get(key)
    const change = { times, confirmedAt: Infinity }
    changes.set(key, change)
    return (isConfirmed) => {
      // The response is stale if the user has changed the same reaction again or logged out meanwhile.
      const isStale = changes.get(key) !== change
      if (isStale) return
      if (isConfirmed) changes.set(key, { times, confirmedAt: performance.now() })
      else if (before) changes.set(key, before)
      else changes.delete(key)
    }
  }

  /** Adds a vote that the server has confirmed. `sentAt` is when the app sent the vote, from `performance.now()`. */
  function addVote(reaction: Reaction, sentAt: number) {
    const key = keyOf(reaction)
    votes.set(key, [...(votes.get(key) ?? []), sentAt])
  }

  return {
    stateOf,
    withOwnReaction,
    applyOptimistically,
    addVote,
    isInFlight: (reaction: Reaction) => isUnconfirmed(changes.get(keyOf(reaction))),
    isAnyInFlight: () => [...changes.values()].some(isUnconfirmed),
    forget() {
      changes.clear()
      votes.clear()
    },
  }
})
