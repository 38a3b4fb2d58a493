import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { Id } from '@/api'
import { ASKED } from '@/api/request'

/** The fields for the user's own count (or flag) and for everybody's count. */
const FIELDS = {
  like: ['auth_is_like', 'likes'],
  bookmark: ['is_bookmark', 'marked_users_count'],
  vote: ['auth_voted', 'votes'],
} as const

/** A like, favourite or vote, and its target. */
export interface Reaction {
  kind: keyof typeof FIELDS
  type?: string
  id?: Id
}

interface Mark {
  /** The user's own count now; 0 after an undo. */
  times: number
  /** When the server has confirmed it. Infinity while the request is in flight: then no record is newer. */
  since: number
}

const keyOf = ({ kind, type, id }: Reaction) => `${kind} ${type} ${id}`

/**
 * Optimistic updates for likes, favourites, follows and votes. Server records are never changed; components ask this
 * store for the current state. A record fetched after the action already contains it and takes precedence.
 */
export const useReactionsStore = defineStore('marks', () => {
  const marks = shallowReactive(new Map<string, Mark>())
  /** When each vote was sent. Votes add up, and the server's records do not say which ones are a visitor's. */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /** Returns the current own count and total for a record. */
  function stateOf(record: object, reaction: Reaction): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [said = 0, total = 0] = FIELDS[reaction.kind].map((field) => Number(fields[field]) || 0)
    const [key, asked] = [keyOf(reaction), Number(fields[ASKED] ?? 0)]
    const [mark, sentVotes = []] = [marks.get(key), votes.get(key)]
    const times = mark && asked < mark.since ? mark.times : said + sentVotes.filter((sentAt) => asked < sentAt).length
    return { times, total: total + times - said }
  }

  /** Returns a copy of the record with the current counts. */
  function withOwnReaction<Target extends object>(record: Target, reaction: Reaction): Target {
    const { times, total } = stateOf(record, reaction)
    const [own, all] = FIELDS[reaction.kind]
    return { ...record, [own]: times, [all]: total }
  }

  /** Applies an action optimistically. Call the returned function with the outcome: false rolls it back. */
  function applyOptimistically(reaction: Reaction, times: number): (isDone: boolean) => void {
    const [key, mark] = [keyOf(reaction), { times, since: Infinity }]
    const before = marks.get(key)
    marks.set(key, mark)
    return (isDone) => {
      // Another user may have logged in meanwhile.
      if (marks.get(key) !== mark) return
      if (isDone) marks.set(key, { times, since: performance.now() })
      else if (before) marks.set(key, before)
      else marks.delete(key)
    }
  }

  /** Adds a vote to the records that were requested before it was sent. */
  function addVote(reaction: Reaction, sentAt: number) {
    const key = keyOf(reaction)
    votes.set(key, [...(votes.get(key) ?? []), sentAt])
  }

  return {
    stateOf,
    withOwnReaction,
    applyOptimistically,
    addVote,
    /** Whether the request is in flight. */
    isInFlight: (reaction: Reaction) => marks.get(keyOf(reaction))?.since === Infinity,
    forget() {
      marks.clear()
      votes.clear()
    },
  }
})
