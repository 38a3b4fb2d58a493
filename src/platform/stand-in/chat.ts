/** The line to the demo portal, which plays the chat service: reports come as a stream of events, the rest is posted. */
import { setting } from '@/setting'
import type { Connect, ImHandlers, ImMessageRecord, ImSessionRecord } from '../im'

const REDIAL_AFTER = 1000

/** The words that the text filter looks for, each with the type of its verdict. */
export type Lexicon = Record<string, 1 | 2 | 3>

export interface Reports extends Omit<ImHandlers, 'ondisconnect'> {
  onlexicon(words: Lexicon): void
}

export const connect: Connect = ({ token }, handlers) => {
  const address = `${setting.BASE_URL}chat/`
  let line: EventSource
  let redial: ReturnType<typeof setTimeout> | undefined
  let lexicon: Lexicon = {}
  let onScreen: string | undefined

  async function ask<Answer>(operation: string, fields: object = {}): Promise<Answer> {
    const response = await fetch(address + operation, {
      method: 'POST',
      headers: { Authorization: `Bearer ${token}` },
      body: fields instanceof FormData ? fields : JSON.stringify(fields),
      signal: AbortSignal.timeout(setting.networkTimeout),
    }).catch(() => Promise.reject({ message: '网络连接已断开' }))
    const answer = await response.json()
    return response.ok && answer?.status !== 'error' ? answer : Promise.reject(answer)
  }

  const markRead = (account?: string) => void ask('read', { account }).catch(() => {})

  function asSeen(session: ImSessionRecord) {
    if (session.to !== onScreen || !session.unread) return session
    markRead(session.to)
    return { ...session, unread: 0 }
  }

  const reports: Reports = {
    ...handlers,
    onsessions: (sessions) => handlers.onsessions(sessions.map(asSeen)),
    onlexicon: (words) => (lexicon = words),
  }

  function dial() {
    line = new EventSource(`${address}line?${new URLSearchParams({ token })}`)
    line.onmessage = ({ data }) => {
      const [name, payload] = JSON.parse(data) as [keyof Reports, never]
      reports[name](payload)
    }
    line.onerror = () => {
      line.close()
      redial = setTimeout(dial, REDIAL_AFTER)
      handlers.ondisconnect()
    }
  }

  dial()
  return {
    getFriends: () => ask('friends'),
    addFriend: (account) => ask('add-friend', { account }),
    deleteFriend: (account) => ask('delete-friend', { account }),
    getUsers: (accounts) => ask('users', { accounts }),
    addToBlacklist: (account) => ask('block', { account }),
    removeFromBlacklist: (account) => ask('unblock', { account }),

    getHistoryMsgs: (account) => ask('history', { account }),
    setCurrSession: (account) => markRead((onScreen = account)),
    resetCurrSession: () => (onScreen = undefined),
    resetAllSessionUnread: () => markRead(),
    deleteSession: (account) => ask('delete-session', { account }),

    filterClientAntispam(text) {
      const found = (type: number) =>
        Object.keys(lexicon).filter((word) => lexicon[word] === type && text.includes(word))
      const result = found(1).reduce((cleaned, word) => cleaned.replaceAll(word, '**'), text)
      return { type: [2, 1, 3].find((type) => found(type).length) ?? 0, result }
    },
    send(account, message) {
      const idClient = `${Date.now()}-${Math.random().toString(36).slice(2)}`
      const form = new FormData()
      form.set('message', JSON.stringify({ ...message, idClient }))
      form.set('account', account)
      if ('blob' in message) form.set('file', message.blob)
      return { idClient, sent: ask<ImMessageRecord>('send', form) }
    },
    deleteMsg: ({ idClient }) => ask('recall', { idClient }),
    disconnect() {
      clearTimeout(redial)
      line.close()
    },
  }
}
