/** Implements `ImConnection` with the chat service's own library. */
import type NIM from '@yxim/nim-web-sdk/dist/types/nim'
import type { NIMFriendProfile } from '@yxim/nim-web-sdk/dist/types/nim/FriendInterface'
import type { NIMMessage } from '@yxim/nim-web-sdk/dist/types/nim/MessageInterface'
import type { NIMSystemMessage } from '@yxim/nim-web-sdk/dist/types/nim/SystemMessageInterface'
import type { NIMGetInstanceOptions } from '@yxim/nim-web-sdk/dist/types/nim/types'
import type { ImConnection, ImHandlers, ImLogin, ImOutgoing } from './im'

/** The part of the chat service's library that the app uses. */
export interface Library {
  getInstance(
    options: NIMGetInstanceOptions,
  ): Pick<
    NIM,
    | 'addFriend'
    | 'addToBlacklist'
    | 'deleteFriend'
    | 'deleteLocalSession'
    | 'destroy'
    | 'filterClientAntispam'
    | 'getClientAntispamLexicon'
    | 'getFriends'
    | 'getHistoryMsgs'
    | 'getUsers'
    | 'markSysMsgRead'
    | 'recallMsg'
    | 'removeFromBlacklist'
    | 'resetAllSessionUnread'
    | 'resetCurrSession'
    | 'sendCustomMsg'
    | 'sendFile'
    | 'sendText'
    | 'setCurrSession'
  >
}

const scene = 'p2p'

/** How long to wait before reconnecting after the library has given up, in milliseconds. */
const REDIAL_AFTER = 5000

/** The error codes with which the chat service refuses a login for good. A retry would not help. */
const REFUSALS: unknown[] = [201, 302, 317, 403, 404, 422]
const TAKEN = 417

type Done<Result> = (error: unknown, result?: Result) => void

const ask = <Result>(operation: (done: Done<Result>) => void) =>
  new Promise<Result>((resolve, reject) => operation((error, result) => (error ? reject(error) : resolve(result!))))

/**
 * Turns a tip from the chat service into an ordinary text of its sender. The app shows tips without a sender, so a peer
 * could otherwise write in the name of the platform. Only the app itself creates tips, for recalled messages.
 */
const tipAsText = (message: NIMMessage): NIMMessage =>
  message.type === 'tip' ? { ...message, type: 'text', text: message.tip } : message

const accountsOf = (people: { account: string }[]) => people.map(({ account }) => account)

function statusAfterDisconnect({ code, reason }: { code: string | number; reason?: string }) {
  if (reason === 'serverKick' || REFUSALS.includes(code)) return 'refused'
  return code === 'kicked' || code === TAKEN ? 'kicked' : 'waiting'
}

let destroying: Promise<unknown> | undefined

export async function connect(library: Library, login: ImLogin, handlers: ImHandlers): Promise<ImConnection> {
  // Wait until the old instance is destroyed, because `getInstance` would otherwise return it again.
  await destroying
  let isOver = false
  let redialling: ReturnType<typeof setTimeout> | undefined
  /** Notices about people who have added or removed the user as a friend while the user was offline. */
  let friendNotices: NIMSystemMessage[] = []

  const options: NIMGetInstanceOptions = {
    ...login,
    autoMarkRead: false,
    db: false,
    syncSessionUnread: true,
    syncFriends: false,
    syncFriendUsers: false,
    onsyncdone: () => void finishSync(),
    onwillreconnect: () => handlers.onstatus('waiting'),
    // The library only calls this function if it does not reconnect by itself.
    ondisconnect(cause) {
      if (isOver) return
      const status = statusAfterDisconnect(cause)
      if (status === 'waiting') redialling = setTimeout(dial, REDIAL_AFTER)
      handlers.onstatus(status)
    },
    onblacklist: (blocked) => handlers.onblacklist(accountsOf(blocked)),
    onsessions: handlers.onsessions,
    onupdatesessions: handlers.onsessions,
    onmsg: (message) => handlers.onmsg(tipAsText(message)),
    onsysmsg(notice) {
      markRead([notice])
      report([notice])
    },
    // After a login, the chat service sends the notices that the user has already read on another device.
    onroamingsysmsgs: report,
    // These notices arrived while the user was offline.
    onofflinesysmsgs(notices) {
      const recalls = notices.filter(({ type }) => type === 'deleteMsg')
      markRead(recalls)
      report(recalls)
      friendNotices = notices.filter(({ type }) => type !== 'deleteMsg')
    },
  }

  /** Connects or reconnects to the chat service. After the first call, `getInstance` reconnects the same instance. */
  function dial(token = options.token) {
    clearTimeout(redialling)
    options.token = token
    return library.getInstance({ ...options })
  }

  const nim = dial()

  /** Marks notices as read, because the chat service sends unread ones again at every login. */
  function markRead(notices: NIMSystemMessage[]) {
    if (notices.length) nim.markSysMsgRead({ sysMsgs: notices })
  }

  function report(notices: NIMSystemMessage[]) {
    for (const notice of notices) handlers.onsysmsg(notice)
  }

  const getFriends = () => ask<NIMFriendProfile[]>((done) => nim.getFriends({ done })).then(accountsOf)

  async function finishSync() {
    handlers.onstatus('ready')
    // Let the library load the forbidden words, so that `filterClientAntispam` can find them in messages.
    nim.getClientAntispamLexicon({ done() {} })
    const friends = await getFriends().catch(console.warn)
    if (friends) {
      handlers.onfriends(friends)
      markRead(friendNotices)
      // Somebody may have added the user as a friend and then removed them again. Only the removal is then current.
      const isCurrent = ({ type, from }: NIMSystemMessage) => {
        const wasAdded = type === 'addFriend'
        const isFriend = friends.includes(from)
        return wasAdded === isFriend
      }
      report(friendNotices.filter(isCurrent))
      friendNotices = []
    }
  }

  function post(to: string, message: ImOutgoing, again: object, done: Done<unknown>): NIMMessage {
    const delivery = { scene, to, done, ...again } as const
    if (message.type === 'text')
      return nim.sendText({ ...delivery, text: message.text, clientAntiSpam: message.clientAntiSpam })
    if (message.type === 'custom') return nim.sendCustomMsg({ ...delivery, content: message.content })
    return nim.sendFile({ ...delivery, type: message.type, blob: message.blob })
  }

  return {
    getFriends,
    addFriend: (account) => ask((done) => nim.addFriend({ account, done })),
    deleteFriend: (account) => ask((done) => nim.deleteFriend({ account, done })),
    getUsers: (accounts) => ask((done) => nim.getUsers({ accounts, done })),
    addToBlacklist: (account) => ask((done) => nim.addToBlacklist({ account, done })),
    removeFromBlacklist: (account) => ask((done) => nim.removeFromBlacklist({ account, done })),

    getHistoryMsgs: (to) =>
      ask<{ msgs: NIMMessage[] }>((done) => nim.getHistoryMsgs({ scene, to, asc: true, done })).then(({ msgs }) =>
        msgs.map(tipAsText),
      ),
    setCurrSession: (peer) => nim.setCurrSession(`${scene}-${peer}`),
    resetCurrSession: (peer) => nim.resetCurrSession(`${scene}-${peer}`),
    resetAllSessionUnread: () => nim.resetAllSessionUnread(),
    deleteSession: (peer) =>
      ask((done) => nim.deleteLocalSession({ id: `${scene}-${peer}`, isDeleteRoaming: true, done })),

    filterClientAntispam: (content) => nim.filterClientAntispam({ content }),
    send(to, message, failedId) {
      const again = failedId ? { resend: true, idClient: failedId, flow: 'out', status: 'fail' } : {}
      // If `post` throws an error, it returns no id. But the chat needs an id to show the message as unsent.
      const fallbackId = `unsent-${Math.random()}`
      let idClient = failedId ?? fallbackId
      const sent = ask<unknown>((done) => {
        idClient = post(to, message, again, done).idClient
      }) as Promise<NIMMessage>
      return { idClient, sent }
    },
    // `message` comes from the library and still has all fields of a `NIMMessage`. The app's type only lists some.
    recallMsg: (message) => ask((done) => nim.recallMsg({ msg: message as NIMMessage, done })),

    redial: (token) => void dial(token),
    disconnect() {
      isOver = true
      clearTimeout(redialling)
      destroying = ask((done) => nim.destroy({ done })).catch(() => {})
    },
  }
}
