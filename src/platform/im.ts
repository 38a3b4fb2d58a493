/** The app's interface to the chat service. `peer` is always the account of the other person in a chat. */

export interface ImFile {
  url: string
  /** The width of a picture, in pixels. */
  w?: number
  /** The height of a picture, in pixels. */
  h?: number
  ext?: string
  /** The URL of an MP3 copy of a voice message. Only present if the original recording has another format. */
  mp3Url?: string
  /** The duration of a voice message, in milliseconds. */
  dur?: number
}

export interface ImMessageRecord {
  /** "text", "image", "audio", "custom" or "tip". Messages from other chat programs may have further types. */
  type: string
  from: string
  to: string
  /** "in" if the user has received the message, "out" if they have sent it. */
  flow: string
  time: number
  /** The message's id, created by the sender's app. */
  idClient: string
  text?: string
  file?: ImFile
  /** The content of a message with the type "custom", as JSON that the sender's app has written. */
  content?: string
  pushContent?: string
  tip?: string
  /** Only for sent messages: "sending", then "success" or "fail". */
  status?: string
  /** Only for sent messages: true if the recipient has blocked the user, and therefore never gets the message. */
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
  /** Further data about the user, such as their account type, as JSON. Users can change it, like their name. */
  custom?: string
}

export interface ImSystemMessage {
  /** The app handles "addFriend", "deleteFriend" and "deleteMsg" (the sender has recalled a message). */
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
  /** Connected. The app has already received the user's chats and the list of people that they have blocked. */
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
   * Reports a notice from the chat service, for example about a new friend or a recalled message. The same recall may
   * be reported several times.
   */
  onsysmsg(message: ImSystemMessage): void
}

export type ImOutgoing =
  | { type: 'text'; text: string; clientAntiSpam?: boolean }
  | { type: 'custom'; content: string }
  | { type: 'image' | 'audio'; blob: File; dur?: number }

/** The error with which a function of the chat service rejects. */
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

  /** Resolves to the latest messages of a chat. The oldest message comes first. */
  getHistoryMsgs(peer: string): Promise<ImMessageRecord[]>
  /** Call this when the user opens a chat. New messages in this chat are then marked as read at once. */
  setCurrSession(peer: string): void
  /** Call this when the chat is hidden, so that its new messages count as unread again. */
  resetCurrSession(peer: string): void
  resetAllSessionUnread(): void
  deleteSession(peer: string): Promise<unknown>

  /** Checks a text for forbidden words before it is sent. */
  filterClientAntispam(text: string): {
    /** 0: send the text. 1: send `result` instead. 2: send nothing. 3: the chat service will check the text itself. */
    type?: number
    result?: string
  }
  /** Sends a message. For a retry, pass the id of the failed message, so that the recipient does not get it twice. */
  send(peer: string, message: ImOutgoing, failedId?: string): { idClient: string; sent: Promise<ImMessageRecord> }
  /** Recalls a message that the user has sent. */
  recallMsg(message: ImMessageRecord): Promise<unknown>

  /** Reconnects at once, even after the status 'kicked' or 'refused'. */
  redial(token: string): void
  disconnect(): void
}

export const im = {
  /** False with the demo's simulated chat and a real portal, because only the demo portal has a server for this chat. */
  isAvailable: import.meta.env.VITE_STAND_INS !== 'true' || !import.meta.env.VITE_BASE_URL,
  /**
   * Waits for a good moment to call `connect`, because loading the chat library blocks input. Resolves when the user is
   * idle or opens a chat, or after eight seconds.
   */
  whenNeeded: () => import('./im-demand').then(({ whenChatNeeded }) => whenChatNeeded()),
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
