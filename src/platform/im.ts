/**
 * The app's interface to the chat service. `im-sdk.ts` implements it with the service's own library. The demo replaces
 * that library with one that talks to the demo portal (`stand-in/chat.ts`). Both are loaded at the first pause after a login.
 */

export interface ImFile {
  url: string
  /** Of a picture, in pixels. */
  w?: number
  h?: number
  ext?: string
  /** The same recording as an MP3, if it has another format. */
  mp3Url?: string
  /** Of a voice, in milliseconds. */
  dur?: number
}

export interface ImMessageRecord {
  /** "text", "image", "audio", "custom", "tip", or another type from other clients. */
  type: string
  from: string
  to: string
  /** "in" or "out". */
  flow: string
  time: number
  /** The message's id, chosen by its sender. */
  idClient: string
  text?: string
  file?: ImFile
  /** The content of a custom message: JSON from its sender. */
  content?: string
  pushContent?: string
  tip?: string
  /** For own messages: "sending", then "success" or "fail". */
  status?: string
  /** For own messages: the peer has blocked the user and will never get the message. */
  isInBlackList?: boolean
}

export interface ImSessionRecord {
  /** The peer. */
  to: string
  unread: number
  lastMsg?: ImMessageRecord
}

export interface ImUserRecord {
  account: string
  nick?: string
  avatar?: string
  /** JSON, written by the portal. */
  custom?: string
}

export interface ImSystemMessage {
  /** The app handles "addFriend", "deleteFriend" and "deleteMsg", which recalls a message. */
  type: string
  from: string
  deletedIdClient?: string
}

export interface ImLogin {
  appKey: string
  account: string
  token: string
}

/** The state of a connection. After 'kicked' and 'refused' it only reconnects with `redial`. */
export type ImLineStatus =
  /** Connected, and the sessions and the blacklist have been reported. */
  | 'ready'
  /** Disconnected. Reconnects by itself. */
  | 'waiting'
  /** Another device has logged in with the account. */
  | 'kicked'
  /** The service has refused the login. */
  | 'refused'

/** The events of a connection. */
export interface ImHandlers {
  onstatus(status: ImLineStatus): void
  onfriends(accounts: string[]): void
  onblacklist(accounts: string[]): void
  /** New and changed sessions. */
  onsessions(sessions: ImSessionRecord[]): void
  onmsg(message: ImMessageRecord): void
  /** A system message. Recalls may be repeated; messages about friendships are current. */
  onsysmsg(message: ImSystemMessage): void
}

export type ImOutgoing =
  | { type: 'text'; text: string; clientAntiSpam?: boolean }
  | { type: 'custom'; content: string }
  | { type: 'image' | 'audio'; blob: File; dur?: number }

/** The error with which an operation rejects. */
export interface ImFailure {
  code?: number | string
  message?: string
}

export interface ImConnection {
  getFriends(): Promise<string[]>
  addFriend(account: string): Promise<unknown>
  deleteFriend(account: string): Promise<unknown>
  /** At most 150 at a time. */
  getUsers(accounts: string[]): Promise<ImUserRecord[]>
  addToBlacklist(account: string): Promise<unknown>
  removeFromBlacklist(account: string): Promise<unknown>

  /** Resolves to the latest messages with a peer, the oldest first. */
  getHistoryMsgs(peer: string): Promise<ImMessageRecord[]>
  /** Marks messages from this peer as read, until the reset. */
  setCurrSession(peer: string): void
  resetCurrSession(peer: string): void
  resetAllSessionUnread(): void
  deleteSession(peer: string): Promise<unknown>

  /** Checks a text. Type 0: allowed. 1: send `result` instead. 2: do not send. 3: the service will check it. */
  filterClientAntispam(text: string): { type?: number; result?: string }
  /**
   * Sends a message. Its id is available at once, so that it can be shown while it is in flight. With `failedId`,
   * retries a failed message: the peer gets it only once, even if just the response was lost.
   */
  send(peer: string, message: ImOutgoing, failedId?: string): { idClient: string; sent: Promise<ImMessageRecord> }
  /** Recalls one of my messages. */
  recallMsg(message: ImMessageRecord): Promise<unknown>

  /** Reconnects now, also after 'kicked' and 'refused'. */
  redial(token: string): void
  disconnect(): void
}

export const im = {
  /** Resolves when the user pauses or opens a chat. Connect then, because the library takes long to import. */
  whenNeeded: () => import('./im-demand').then(({ whenChatNeeded }) => whenChatNeeded()),
  /** Connects as this user. */
  async connect(login: ImLogin, handlers: ImHandlers): Promise<ImConnection> {
    const [{ connect }, { default: library }] = await Promise.all([
      import('./im-sdk'),
      import.meta.env.VITE_STAND_INS === 'true'
        ? import('./stand-in/chat')
        : import('@yxim/nim-web-sdk/dist/SDK/NIM_Web_NIM.js'),
    ])
    return connect(library, login, handlers)
  },
}
