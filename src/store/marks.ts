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

  /** How often the user has done it to what the record tells of, and how often everybody has. */
  function standing(record: object, deed: Deed): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [said = 0, total = 0] = FIELDS[deed.deed].map((field) => Number(fields[field]) || 0)
    const mark = marks.get(keyOf(deed))
    const times = mark && Number(fields[ASKED] ?? 0) < mark.since ? mark.times : said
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

  return {
    standing,
    laidOver,
    lay,
    /** Its answer has yet to come. */
    isUnderWay: (deed: Deed) => marks.get(keyOf(deed))?.since === Infinity,
    forget: () => marks.clear(),
  }
})
