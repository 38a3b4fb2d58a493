import { defineStore } from 'pinia'
import { shallowReactive } from 'vue'
import type { Id } from '@/api'
import { REQUESTED_AT } from '@/api/request'

/**
 * For likes, favourites and votes, the names of two fields in the server's records. The first field contains the user's
 * own likes or votes, the second field those of all users.
 */
const FIELDS = {
  like: ['auth_is_like', 'likes'],
  bookmark: ['is_bookmark', 'marked_users_count'],
  vote: ['auth_voted', 'votes'],
} as const

/**
 * A like, a favourite or a vote by the user. `type` and `id` identify the record that the user has liked, for example
 * "news" and 12.
 */
export interface Reaction {
  kind: keyof typeof FIELDS
  type?: string
  id?: Id
}

interface Mark {
  /** 1 if the user has liked the record or added it to their favourites, 0 if they have undone this. */
  times: number
  /**
   * The time at which the server confirmed the like or favourite, a value of `performance.now()`. Records that the app
   * has requested after this time already contain the like or favourite. Until the server confirms it, the time is
   * `Infinity`, because no record contains it yet.
   */
  since: number
}

const keyOf = ({ kind, type, id }: Reaction) => `${kind} ${type} ${id}`

/**
 * The store for optimistic updates: the user's likes, favourites, follows and votes that the loaded records do not
 * contain yet. The app never changes the records themselves, so components must ask this store for the current numbers.
 */
export const useReactionsStore = defineStore('marks', () => {
  const marks = shallowReactive(new Map<string, Mark>())
  /**
   * For each candidate of a voting contest, the times at which the user has voted for them. `stateOf` compares these
   * times with the time at which the app requested the candidate's record. If a vote is later, `stateOf` adds it to the
   * number of votes in the record, which does not include it yet.
   */
  const votes = shallowReactive(new Map<string, readonly number[]>())

  /**
   * Returns the current numbers for a record. `times` is how often the user has liked the record or voted for it, and
   * `total` is how often all users have done so.
   */
  function stateOf(record: object, reaction: Reaction): { times: number; total: number } {
    const fields = record as Record<string | symbol, unknown>
    const [said = 0, total = 0] = FIELDS[reaction.kind].map((field) => Number(fields[field]) || 0)
    const [key, asked] = [keyOf(reaction), Number(fields[REQUESTED_AT] ?? 0)]
    const [mark, sentVotes = []] = [marks.get(key), votes.get(key)]
    const times = mark && asked < mark.since ? mark.times : said + sentVotes.filter((sentAt) => asked < sentAt).length
    return { times, total: total + times - said }
  }

  /**
   * Returns a copy of the record with the current numbers of likes, favourites or votes. They include the user's latest
   * action.
   */
  function withOwnReaction<Target extends object>(record: Target, reaction: Reaction): Target {
    const { times, total } = stateOf(record, reaction)
    const [own, all] = FIELDS[reaction.kind]
    return { ...record, [own]: times, [all]: total }
  }

  /**
   * Shows at once that the user has liked a record or added it to their favourites (`times` is 1), or that they have
   * removed it from their favourites (`times` is 0). This is an optimistic update, because the server has not confirmed
   * the change yet. After the response, call the returned function with true to keep the change, or with false to roll
   * it back.
   */
  function applyOptimistically(reaction: Reaction, times: number): (isDone: boolean) => void {
    const [key, mark] = [keyOf(reaction), { times, since: Infinity }]
    const before = marks.get(key)
    marks.set(key, mark)
    return (isDone) => {
      // `marks` is the app's own list of the user's latest likes and favourites. The app clears it when the user logs
      // out. If this has happened while the request was in flight, `mark` is no longer in the list, and there is
      // nothing to update. The like on the server is not affected.
      if (marks.get(key) !== mark) return
      if (isDone) marks.set(key, { times, since: performance.now() })
      else if (before) marks.set(key, before)
      else marks.delete(key)
    }
  }

  /**
   * Remembers that the user has voted for a candidate of a voting contest. `sentAt` is the time at which the vote was
   * sent, a value of `performance.now()`. If the candidate's record was requested earlier, its number of votes does not
   * include this vote, so `stateOf` adds one.
   */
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
    isInFlight: (reaction: Reaction) => marks.get(keyOf(reaction))?.since === Infinity,
    forget() {
      marks.clear()
      votes.clear()
    },
  }
})
