/** The chat service's own library, behind the app's `ImConnection`. */
import NIM from '@yxim/nim-web-sdk/dist/SDK/NIM_Web_NIM.js'
import type { NIMFriendProfile } from '@yxim/nim-web-sdk/dist/types/nim/FriendInterface'
import type { NIMMessage } from '@yxim/nim-web-sdk/dist/types/nim/MessageInterface'
import type { Connect, ImOutgoing } from './im'

const scene = 'p2p'

type Done<Result> = (error: unknown, result?: Result) => void

const ask = <Result>(operation: (done: Done<Result>) => void) =>
  new Promise<Result>((resolve, reject) => operation((error, result) => (error ? reject(error) : resolve(result!))))

const accountsOf = (people: { account: string }[]) => people.map(({ account }) => account)

export const connect: Connect = (login, handlers) => {
  const nim = NIM.getInstance({
    ...login,
    autoMarkRead: false,
    db: false,
    syncSessionUnread: true,
    syncFriends: false,
    syncFriendUsers: false,
    onsyncdone: () => void finishSync(),
    onwillreconnect: handlers.ondisconnect,
    ondisconnect: handlers.ondisconnect,
    onblacklist: (blocked) => handlers.onblacklist(accountsOf(blocked)),
    onsessions: handlers.onsessions,
    onupdatesession: (session) => handlers.onsessions([session]),
    onmsg: handlers.onmsg,
    onsysmsg: handlers.onsysmsg,
    onofflinesysmsgs: (missed) => missed.forEach((message) => handlers.onsysmsg(message)),
  })

  const getFriends = () => ask<NIMFriendProfile[]>((done) => nim.getFriends({ done })).then(accountsOf)

  /** Unread messages count only once the friends are known, and the text filter works only with its word list. */
  async function finishSync() {
    handlers.onsyncdone()
    nim.getClientAntispamLexicon({ done() {} })
    await getFriends().then(handlers.onfriends, console.warn)
    handlers.onsessions([])
  }

  function post(to: string, message: ImOutgoing, done: Done<unknown>): NIMMessage {
    if (message.type === 'text')
      return nim.sendText({ scene, to, text: message.text, clientAntiSpam: message.clientAntiSpam, done })
    if (message.type === 'custom') return nim.sendCustomMsg({ scene, to, content: message.content, done })
    return nim.sendFile({ scene, to, type: message.type, blob: message.blob, done })
  }

  return {
    getFriends,
    addFriend: (account) => ask((done) => nim.addFriend({ account, done })),
    deleteFriend: (account) => ask((done) => nim.deleteFriend({ account, done })),
    getUsers: (accounts) => ask((done) => nim.getUsers({ accounts, done })),
    addToBlacklist: (account) => ask((done) => nim.addToBlacklist({ account, done })),
    removeFromBlacklist: (account) => ask((done) => nim.removeFromBlacklist({ account, done })),

    getHistoryMsgs: (to) =>
      ask<{ msgs: NIMMessage[] }>((done) => nim.getHistoryMsgs({ scene, to, asc: true, done })).then(
        ({ msgs }) => msgs,
      ),
    setCurrSession: (peer) => nim.setCurrSession(`${scene}-${peer}`),
    resetCurrSession: (peer) => nim.resetCurrSession(`${scene}-${peer}`),
    resetAllSessionUnread: () => nim.resetAllSessionUnread(),
    deleteSession: (to) => ask((done) => nim.deleteSession({ scene, to, done })),

    filterClientAntispam: (content) => nim.filterClientAntispam({ content }),
    send(to, message) {
      // Stays only where the library throws before it has made the message.
      let idClient = `unsent-${Math.random()}`
      const sent = ask<unknown>((done) => ({ idClient } = post(to, message, done))) as Promise<NIMMessage>
      return { idClient, sent }
    },
    // Messages pass through the app with all their fields, so this is still the library's record.
    deleteMsg: (message) => ask((done) => nim.deleteMsg({ msg: message as NIMMessage, done })),
    // Also forgets the instance, which would otherwise serve the account's next login with its old handlers.
    disconnect: () => nim.destroy({}),
  }
}
