/** Likes, favourites and votes are called reactions. A person whom the user follows is also a favourite. */
import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { Id } from '@/api'
import { REQUESTED_AT } from '@/api/request'

/**
 * For each kind of reaction, two fields of a record. The first says whether the user has added a like or favourite, or
 * how often they have voted. The second contains the number of all users' reactions.
 */
const FIELDS = {
  like: ['auth_is_like', 'likes'],
  bookmark: ['is_bookmark', 'marked_users_count'],
  vote: ['auth_voted', 'votes'],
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

const keyOf = ({ kind, type, id }: Reaction) => `${kind} ${type} ${id}`

/** The store for the user's latest reactions, which the loaded records do not contain yet. */
export const useReactionsStore = defineStore('reactions', () => {
  const changes = shallowReactive(new Map<string, Change>())
  /** The times of the user's votes for each candidate, as values of `performance.now()`. */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /**
   * Returns the current numbers for a record: how often the user has liked it or voted for it (`times`), and how often
   * all users have (`total`).
   */
  function stateOf(record: object, reaction: Reaction): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [recordedTimes = 0, recordedTotal = 0] = FIELDS[reaction.kind].map((field) => Number(fields[field]) || 0)
    // The record already contains the reactions from before it was requested. Only apply later ones.
    const requestedAt = Number(fields[REQUESTED_AT] ?? 0)
    const change = changes.get(keyOf(reaction))
    const newVotes = (votes.get(keyOf(reaction)) ?? []).filter((votedAt) => votedAt > requestedAt)
    const times = change && change.confirmedAt > requestedAt ? change.times : recordedTimes + newVotes.length
    return { times, total: recordedTotal + times - recordedTimes }
  }

  /** Returns a copy of the record with the current numbers of likes, favourites or votes. */
  function withOwnReaction<Target extends object>(record: Target, reaction: Reaction): Target {
    const { times, total } = stateOf(record, reaction)
    const [own, all] = FIELDS[reaction.kind]
    return { ...record, [own]: times, [all]: total }
  }

  /** Shows a change before the server confirms it. After the response, call the returned function. */
  function applyOptimistically(reaction: Reaction, times: number): (isConfirmed: boolean) => void {
    const key = keyOf(reaction)
    const before = changes.get(key)
    const change = { times, confirmedAt: Infinity }
    changes.set(key, change)
    return (isConfirmed) => {
      // A logout clears `changes`. Afterwards, do not add this change again, because the next user would see it.
      const isForgotten = changes.get(key) !== change
      if (isForgotten) return
      if (isConfirmed) changes.set(key, { times, confirmedAt: performance.now() })
      else if (before) changes.set(key, before)
      else changes.delete(key)
    }
  }

  /** Adds a vote that the server has confirmed. `sentAt` is a value of `performance.now()`. */
  function addVote(reaction: Reaction, sentAt: number) {
    const key = keyOf(reaction)
    votes.set(key, [...(votes.get(key) ?? []), sentAt])
  }

  return {
    stateOf,
    withOwnReaction,
    applyOptimistically,
    addVote,
    /** Whether the request for this like or favourite is still in flight. */
    isInFlight: (reaction: Reaction) => changes.get(keyOf(reaction))?.confirmedAt === Infinity,
    forget() {
      changes.clear()
      votes.clear()
    },
  }
})
