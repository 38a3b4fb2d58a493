import { computed, shallowRef } from 'vue'
import type { ImConnection, ImSessionRecord, ImUserRecord } from '@/platform/im'
import { useImStore } from '@/store'
import { customOf, summaryOf } from './reading'

const FIRST_BATCH = 150
const LATER_BATCH = 149

export type FriendRow = ReturnType<typeof friendRows>[number]

export function inBatches(accounts: string[]): string[][] {
  const batches = []
  for (let at = 0, size = FIRST_BATCH; at < accounts.length; at += size, size = LATER_BATCH) {
    batches.push(accounts.slice(at, at + size))
  }
  return batches
}

/** Returns the friends with their latest message and unread count. The latest conversation comes first. */
export function friendRows(friends: ImUserRecord[], sessions: ImSessionRecord[]) {
  const sessionOf = new Map(sessions.map((session) => [session.to, session]))
  return friends
    .map((friend) => {
      const { lastMsg, unread = 0 } = sessionOf.get(friend.account) ?? {}
      const { account, nick = '', avatar } = friend
      const talk = lastMsg ? { time: lastMsg.time, unread, summary: summaryOf(lastMsg) } : undefined
      return { account, nick, avatar, ...customOf(friend), time: 0, unread: 0, summary: '暂无消息', ...talk }
    })
    .sort((one, other) => other.time - one.time)
}

/**
 * The rows of the friend list and the blacklist. The store determines who is in them; lookups only add the profiles. So
 * overlapping loads cause no duplicates, and the rows stay in place during a refetch.
 */
export function useFriends(nim: ImConnection) {
  const im = useImStore()
  const known = shallowRef(new Map<string, ImUserRecord>())
  const status = shallowRef<'loading' | 'ready' | 'error'>('loading')
  /** The accounts of all friends and of all blocked users, who may no longer be friends. */
  const listed = computed(() => [...new Set([...im.getBlacklist, ...im.getValidFriends])])
  let latest = 0

  async function lookUp(accounts: string[]) {
    const found = await nim.getUsers(accounts)
    known.value = new Map([...known.value, ...found.map((user) => [user.account, user] as const)])
  }

  /** Loads the friends. Resolves to false if some of them could not be loaded. */
  async function load(): Promise<boolean> {
    const mark = ++latest
    if (status.value === 'error') status.value = 'loading'
    const accounts = await nim.getFriends().catch(() => undefined)
    if (mark !== latest || im.getNIM !== nim) return true
    if (accounts) im.updataValidFriends(accounts)
    const lookUps = await Promise.allSettled(inBatches(accounts ? listed.value : []).map(lookUp))
    const isWhole = !!accounts && lookUps.every((outcome) => outcome.status === 'fulfilled')
    if (mark === latest) status.value = isWhole ? 'ready' : 'error'
    return isWhole
  }

  const people = computed(() => listed.value.flatMap((account) => known.value.get(account) ?? []))
  return { rows: computed(() => friendRows(people.value, im.getFriendslist)), status, load }
}
