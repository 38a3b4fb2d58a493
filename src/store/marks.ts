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
export interface Deed {
  deed: keyof typeof FIELDS
  type?: string
  id?: Id
}

interface Mark {
  /** How often the user has done it by now: 0 is a deed taken back. */
  times: number
  /** When the server confirmed it. Until then, nothing that it says is newer. */
  since: number
}

const keyOf = ({ deed, type, id }: Deed) => `${deed} ${type} ${id}`

/**
 * What the user has liked, kept, followed and voted for since the open pages were loaded. Records stay as the server
 * sent them, and whoever draws one asks here how it stands. One that was asked for after the deed knows of it, and holds.
 */
export const useMarksStore = defineStore('marks', () => {
  const marks = shallowReactive(new Map<string, Mark>())
  /** When each vote was sent. Votes add up, and the server's records do not say which ones are a visitor's. */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /** How often the user has done it to what the record tells of, and how often everybody has. */
  function standing(record: object, deed: Deed): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [said = 0, total = 0] = FIELDS[deed.deed].map((field) => Number(fields[field]) || 0)
    const [key, asked] = [keyOf(deed), Number(fields[ASKED] ?? 0)]
    const [mark, sentVotes = []] = [marks.get(key), votes.get(key)]
    const times = mark && asked < mark.since ? mark.times : said + sentVotes.filter((sentAt) => asked < sentAt).length
    return { times, total: total + times - said }
  }

  /** The record with that in place of what the server said. */
  function laidOver<Target extends object>(record: Target, deed: Deed): Target {
    const { times, total } = standing(record, deed)
    const [own, all] = FIELDS[deed.deed]
    return { ...record, [own]: times, [all]: total }
  }

  /** Shows a deed at once. What it gives must then be told whether it was done, or else it is taken back. */
  function lay(deed: Deed, times: number): (isDone: boolean) => void {
    const [key, mark] = [keyOf(deed), { times, since: Infinity }]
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
  function addVote(deed: Deed, sentAt: number) {
    const key = keyOf(deed)
    votes.set(key, [...(votes.get(key) ?? []), sentAt])
  }

  return {
    standing,
    laidOver,
    lay,
    addVote,
    /** Its answer has yet to come. */
    isUnderWay: (deed: Deed) => marks.get(keyOf(deed))?.since === Infinity,
    forget() {
      marks.clear()
      votes.clear()
    },
  }
})
