/** Replaces the library of the chat service in the demo, and connects to the demo's own server. */
import type { NIMMessage } from '@yxim/nim-web-sdk/dist/types/nim/MessageInterface'
import type { NIMGetInstanceOptions } from '@yxim/nim-web-sdk/dist/types/nim/types'
import { setting } from '@/setting'
import type { ImMessageRecord, ImSessionRecord, ImSystemMessage } from '../im'
import type { Library } from '../im-sdk'

type Instance = ReturnType<Library['getInstance']>

type FilterEffect =
  /** The app replaces the forbidden word with asterisks and sends the message. */
  | 1
  /** The app does not send the message. */
  | 2
  /** The app sends the message, and the chat service decides whether to deliver it. */
  | 3

/** The forbidden words of the chat's text filter. */
export type Lexicon = Record<string, FilterEffect>

/** A system message, for example that another user has recalled a chat message. */
export interface Notice extends ImSystemMessage {
  idServer: string
  time: number
  to: string
}

/** The events that the demo's server sends. Each event calls the app's callback with the same name, such as `onmsg`. */
export interface Reports {
  onblacklist(people: { account: string }[]): void
  onsessions(sessions: ImSessionRecord[]): void
  onroamingsysmsgs(recalls: Notice[]): void
  onofflinesysmsgs(notices: Notice[]): void
  onsyncdone(): void
  onupdatesessions(sessions: ImSessionRecord[]): void
  onmsg(message: ImMessageRecord): void
  onsysmsg(notice: Notice): void
  ondisconnect(cause: { code: string | number; reason?: string; message: string }): void
}

type Done = ((error: unknown, result?: unknown) => void) | undefined

/** The options of all chat functions that send a message. */
interface SendOptions {
  to: string
  done?: unknown
  blob?: Blob
}

const REDIAL_AFTER = 1000
const NOT_CONNECTED = { code: 'Error_Connection_Socket_State_not_Match', message: '连接未建立' }

const peerOf = (sessionId: string) => sessionId.replace('p2p-', '')

function createInstance(options: NIMGetInstanceOptions): Instance & { dial(options: NIMGetInstanceOptions): void } {
  const address = `${setting.BASE_URL}chat/`
  let line: EventSource | undefined
  let redialling: ReturnType<typeof setTimeout> | undefined
  let lexicon: Lexicon | undefined
  let onScreen: string | undefined
  /** The latest message. The next one waits for it, because the real library also delivers messages in order. */
  let latest: Promise<unknown> = Promise.resolve()

  async function ask(operation: string, fields: object = {}) {
    if (line?.readyState !== EventSource.OPEN) throw NOT_CONNECTED
    const response = await fetch(address + operation, {
      method: 'POST',
      headers: { Authorization: `Bearer ${options.token}` },
      body: fields instanceof FormData ? fields : JSON.stringify(fields),
      signal: AbortSignal.timeout(setting.networkTimeout),
    }).catch(() => Promise.reject({ code: 'Error_Timeout', message: '请求超时' }))
    const answer = await response.json()
    return response.ok && answer?.status !== 'error' ? answer : Promise.reject(answer)
  }

  const answer = (asked: Promise<unknown>, done: unknown) =>
    void asked.then(
      (result) => (done as Done)?.(null, result),
      (error) => (done as Done)?.(error),
    )

  /** Returns a function that sends its arguments to the server, and passes the response to `done`. */
  const call =
    (operation: string) =>
    ({ done, ...fields }: { done?: unknown; account?: string }) =>
      answer(ask(operation, fields), done)

  const markRead = (account?: string) => answer(ask('read', { account }), undefined)

  /** If the chat is visible, marks its messages as read. Returns the chat with the new number of unread messages. */
  function markReadIfVisible(session: ImSessionRecord) {
    if (session.to !== onScreen || !session.unread) return session
    markRead(session.to)
    return { ...session, unread: 0 }
  }

  function dial(changed: NIMGetInstanceOptions) {
    clearTimeout(redialling)
    Object.assign(options, changed)
    if (line && line.readyState !== EventSource.CLOSED) return
    const dialled = (line = new EventSource(`${address}line?${new URLSearchParams({ token: options.token })}`))
    let isOpen = false
    dialled.onopen = () => (isOpen = true)
    dialled.onmessage = ({ data }) => {
      const [name, payload] = JSON.parse(data) as [keyof Reports, unknown]
      if (name === 'ondisconnect') dialled.close()
      const isSessions = name === 'onsessions' || name === 'onupdatesessions'
      const report = options[name] as ((payload: unknown) => void) | undefined
      report?.(isSessions ? (payload as ImSessionRecord[]).map(markReadIfVisible) : payload)
    }
    dialled.onerror = () => {
      dialled.close()
      // Give up if the first attempt fails, like the real library. `im-sdk.ts` then tries again.
      if (!isOpen)
        return options.ondisconnect?.({ code: 'initConnectFail', message: 'init connect fail', callFunc: '' })
      options.onwillreconnect?.({ retryCount: 1, duration: REDIAL_AFTER })
      redialling = setTimeout(dial, REDIAL_AFTER, options)
    }
  }

  function send(type: string, options: object) {
    const { to, done, blob, resend, flow, status, ...content } = options as Partial<NIMMessage> & SendOptions
    if (resend && (flow !== 'out' || status !== 'fail')) throw new Error('只能重发发送失败的消息')
    const idClient = (resend && content.idClient) || `${Date.now()}-${Math.random().toString(36).slice(2)}`
    const message = { ...content, type, idClient }
    const form = new FormData()
    form.set('message', JSON.stringify(message))
    form.set('account', to)
    if (blob) form.set('file', blob)
    latest = latest.catch(() => {}).then(() => ask('send', form))
    answer(latest, done)
    return message as NIMMessage
  }

  return {
    dial,
    destroy({ done }) {
      clearTimeout(redialling)
      line?.close()
      setTimeout(() => {
        instances.delete(options.account)
        options.ondisconnect?.({ code: 'logout', message: 'logout', callFunc: '' })
        done?.(null, {})
      })
    },

    getFriends: call('friends'),
    addFriend: call('add-friend'),
    deleteFriend: call('delete-friend'),
    getUsers: call('users'),
    addToBlacklist: call('block'),
    removeFromBlacklist: call('unblock'),
    markSysMsgRead: call('mark-notices'),
    recallMsg: call('recall'),

    getHistoryMsgs: call('history'),
    setCurrSession: (id) => markRead((onScreen = peerOf(id))),
    resetCurrSession: () => void (onScreen = undefined),
    resetAllSessionUnread: () => markRead(),
    deleteLocalSession: ({ id, done }) => call('delete-session')({ account: peerOf(id), done }),

    getClientAntispamLexicon: ({ done }) =>
      answer(
        ask('lexicon').then((words) => (lexicon = words)),
        done,
      ),
    filterClientAntispam({ content }) {
      const words = lexicon
      if (!words)
        return { code: 404, errmsg: '没有反垃圾词库或者词库格式不合法' } as ReturnType<Instance['filterClientAntispam']>
      const found = (type: number) =>
        Object.keys(words).filter((word) => words[word] === type && content.includes(word))
      const result = found(1).reduce((cleaned, word) => cleaned.replaceAll(word, '**'), content)
      const type = [2, 1, 3].find((each) => found(each).length) ?? 0
      return { code: 200, errmsg: '', content, type, result }
    },

    sendText: (options) => send('text', options),
    sendCustomMsg: (options) => send('custom', options),
    sendFile: (options) => send(options.type ?? 'file', options),
  }
}

const instances = new Map<string, ReturnType<typeof createInstance>>()

export default {
  getInstance(options) {
    const instance = instances.get(options.account) ?? createInstance(options)
    instances.set(options.account, instance)
    instance.dial(options)
    return instance
  },
} satisfies Library
