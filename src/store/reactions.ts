import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { Id } from '@/api'
import { ASKED } from '@/api/request'

/** Where a record says how often its reader has done something, a flag counting as once, and how often everybody has. */
const FIELDS = {
  like: ['auth_is_like', 'likes'],
  bookmark: ['is_bookmark', 'marked_users_count'],
  vote: ['auth_voted', 'votes'],
} as const

/** What was done, and to whom or what. */
export interface Reaction {
  kind: keyof typeof FIELDS
  type?: string
  id?: Id
}

interface Mark {
  /** How often the user has done it by now: 0 is a deed taken back. */
  times: number
  /** When the server confirmed it. Until then, nothing that it says is newer. */
  since: number
}

const keyOf = ({ kind, type, id }: Reaction) => `${kind} ${type} ${id}`

/**
 * What the user has liked, kept, followed and voted for since the open pages were loaded. Records stay as the server
 * sent them, and whoever draws one asks here how it stands. One that was asked for after the deed knows of it, and holds.
 */
export const useReactionsStore = defineStore('marks', () => {
  const marks = shallowReactive(new Map<string, Mark>())
  /** When each vote was sent. Votes add up, and the server's records do not say which ones are a visitor's. */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /** How often the user has done it to what the record tells of, and how often everybody has. */
  function stateOf(record: object, reaction: Reaction): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [said = 0, total = 0] = FIELDS[reaction.kind].map((field) => Number(fields[field]) || 0)
    const [key, asked] = [keyOf(reaction), Number(fields[ASKED] ?? 0)]
    const [mark, sentVotes = []] = [marks.get(key), votes.get(key)]
    const times = mark && asked < mark.since ? mark.times : said + sentVotes.filter((sentAt) => asked < sentAt).length
    return { times, total: total + times - said }
  }

  /** The record with that in place of what the server said. */
  function withOwnReaction<Target extends object>(record: Target, reaction: Reaction): Target {
    const { times, total } = stateOf(record, reaction)
    const [own, all] = FIELDS[reaction.kind]
    return { ...record, [own]: times, [all]: total }
  }

  /** Shows a deed at once. What it gives must then be told whether it was done, or else it is taken back. */
  function applyOptimistically(reaction: Reaction, times: number): (isDone: boolean) => void {
    const [key, mark] = [keyOf(reaction), { times, since: Infinity }]
    const before = marks.get(key)
    marks.set(key, mark)
    return (isDone) => {
      // Somebody else may have logged in meanwhile.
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
    /** Its answer has yet to come. */
    isInFlight: (reaction: Reaction) => marks.get(keyOf(reaction))?.since === Infinity,
    forget() {
      marks.clear()
      votes.clear()
    },
  }
})
