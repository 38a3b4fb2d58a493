/**
 * The app's interface to the chat service. `im-sdk.ts` implements it with the service's own library. The demo replaces
 * that library with `stand-in/chat.ts`, which talks to the demo portal. The implementation is only loaded after a
 * login.
 */

export interface ImFile {
  url: string
  /** The width of a picture, in pixels. */
  w?: number
  /** The height of a picture, in pixels. */
  h?: number
  ext?: string
  /** The URL of an MP3 copy of a recording that has another format. */
  mp3Url?: string
  /** The length of a voice message, in milliseconds. */
  dur?: number
}

export interface ImMessageRecord {
  /** "text", "image", "audio", "custom" or "tip". Messages from other chat programs may have further types. */
  type: string
  from: string
  to: string
  /** "in" for a received message, "out" for one that the user has sent. */
  flow: string
  time: number
  /** The message's id, which the sender's device has created. */
  idClient: string
  text?: string
  file?: ImFile
  /** The content of a message of the type "custom": JSON that the sender has written. */
  content?: string
  pushContent?: string
  tip?: string
  /** Only for messages that the user has sent: "sending", then "success" or "fail". */
  status?: string
  /** Only for messages that the user has sent: the recipient has blocked the user, and will never get the message. */
  isInBlackList?: boolean
}

/** A chat between the user and one other person. The chat service calls a chat a session. */
export interface ImSessionRecord {
  /** The account of the other person in the chat. */
  to: string
  unread: number
  lastMsg?: ImMessageRecord
}

export interface ImUserRecord {
  account: string
  nick?: string
  avatar?: string
  /** Further data about the user, such as their account type: JSON that the portal has written. */
  custom?: string
}

export interface ImSystemMessage {
  /**
   * The type of the system message. The app handles "addFriend", "deleteFriend" and "deleteMsg". The last one means
   * that the sender has recalled a message.
   */
  type: string
  from: string
  deletedIdClient?: string
}

export interface ImLogin {
  appKey: string
  account: string
  token: string
}

/** The state of the chat connection. After 'kicked' and 'refused', only a call of `redial` reconnects. */
export type ImLineStatus =
  /** Connected. The handlers have already received the user's chats and blacklist. */
  | 'ready'
  /** Disconnected. The connection is restored automatically. */
  | 'waiting'
  /** Disconnected, because another device has logged in with the same account. */
  | 'kicked'
  /** Disconnected, because the chat service has refused the login. */
  | 'refused'

/** The handlers for the events of a chat connection. */
export interface ImHandlers {
  onstatus(status: ImLineStatus): void
  onfriends(accounts: string[]): void
  onblacklist(accounts: string[]): void
  /** Reports new and changed chats. */
  onsessions(sessions: ImSessionRecord[]): void
  onmsg(message: ImMessageRecord): void
  /**
   * Reports a system message. The recall of a message may be reported several times. Outdated messages are not
   * reported, for example about a new friend who has ended the friendship since.
   */
  onsysmsg(message: ImSystemMessage): void
}

export type ImOutgoing =
  | { type: 'text'; text: string; clientAntiSpam?: boolean }
  | { type: 'custom'; content: string }
  | { type: 'image' | 'audio'; blob: File; dur?: number }

/** The error with which a chat operation rejects. */
export interface ImFailure {
  code?: number | string
  message?: string
}

export interface ImConnection {
  getFriends(): Promise<string[]>
  addFriend(account: string): Promise<unknown>
  deleteFriend(account: string): Promise<unknown>
  /** Resolves to the profiles of the users with these accounts. Accepts at most 150 accounts at once. */
  getUsers(accounts: string[]): Promise<ImUserRecord[]>
  addToBlacklist(account: string): Promise<unknown>
  removeFromBlacklist(account: string): Promise<unknown>

  /** Resolves to the latest messages of the chat with `peer`. The oldest message is first. */
  getHistoryMsgs(peer: string): Promise<ImMessageRecord[]>
  /**
   * Tells the service which chat is visible. Messages from `peer` then count as read, until `resetCurrSession` is
   * called.
   */
  setCurrSession(peer: string): void
  resetCurrSession(peer: string): void
  resetAllSessionUnread(): void
  deleteSession(peer: string): Promise<unknown>

  /**
   * Checks a text for forbidden words before it is sent. Returns the type 0 if the text can be sent, 1 if `result` must
   * be sent instead, 2 if nothing may be sent, and 3 if the service will check the text.
   */
  filterClientAntispam(text: string): { type?: number; result?: string }
  /**
   * Sends a message. Returns the message's id at once, so that the app can show the message while it is in flight. With
   * `failedId`, sends a failed message again. Even if the first attempt had arrived and only its response was lost, the
   * recipient gets the message only once.
   */
  send(peer: string, message: ImOutgoing, failedId?: string): { idClient: string; sent: Promise<ImMessageRecord> }
  /** Recalls a message that the user has sent. */
  recallMsg(message: ImMessageRecord): Promise<unknown>

  /** Reconnects immediately, even after 'kicked' or 'refused'. */
  redial(token: string): void
  disconnect(): void
}

export const im = {
  /** Connects a user to the chat service. */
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
