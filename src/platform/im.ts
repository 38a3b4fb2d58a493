/**
 * What the app asks of the chat service. `im-sdk.ts` puts it to the service's own library, in whose place the demo has
 * one that talks to the portal (`stand-in/chat.ts`). Both are fetched only when somebody has logged in.
 */

export interface ImFile {
  url: string
  /** Of a picture, in pixels. */
  w?: number
  h?: number
  ext?: string
  /** The same voice as an mp3, for one that was recorded in another format. */
  mp3Url?: string
  /** Of a voice, in milliseconds. */
  dur?: number
}

export interface ImMessageRecord {
  /** "text", "image", "audio", "custom", "tip", and whatever else other clients send. */
  type: string
  from: string
  to: string
  /** "in" or "out". */
  flow: string
  time: number
  /** What a message is found again by. */
  idClient: string
  text?: string
  file?: ImFile
  /** Of a custom message: JSON, as its sender wrote it. */
  content?: string
  pushContent?: string
  tip?: string
  /** Of my own: "sending", then "success" or "fail". */
  status?: string
  /** Of my own: the peer has blocked me and will never get the message. */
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
  /** The app reads "addFriend", "deleteFriend", and "deleteMsg", which is a recall. */
  type: string
  from: string
  deletedIdClient?: string
}

export interface ImLogin {
  appKey: string
  account: string
  token: string
}

/** Where a connection stands. The last two are its end: it dials again only when it is told to. */
export type ImLineStatus =
  /** Sessions and blacklist have been reported: at first, and whenever a lost connection is back. */
  | 'ready'
  /** It is lost, or cannot be made yet, and dials again by itself. */
  | 'waiting'
  /** Another device has taken over the account. */
  | 'kicked'
  /** The service refuses the login. */
  | 'refused'

/** What a connection reports. */
export interface ImHandlers {
  onstatus(status: ImLineStatus): void
  onfriends(accounts: string[]): void
  onblacklist(accounts: string[]): void
  /** The sessions that are new or have changed. */
  onsessions(sessions: ImSessionRecord[]): void
  onmsg(message: ImMessageRecord): void
  /** A recall may be reported again. Who is a friend has not changed since. */
  onsysmsg(message: ImSystemMessage): void
}

export type ImOutgoing =
  | { type: 'text'; text: string; clientAntiSpam?: boolean }
  | { type: 'custom'; content: string }
  | { type: 'image' | 'audio'; blob: File; dur?: number }

/** What an operation rejects with. */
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

  /** The latest messages of the chat with a peer, the oldest first. */
  getHistoryMsgs(peer: string): Promise<ImMessageRecord[]>
  /** What this peer writes counts as read, until the reset. */
  setCurrSession(peer: string): void
  resetCurrSession(peer: string): void
  resetAllSessionUnread(): void
  deleteSession(peer: string): Promise<unknown>

  /** Type 0: fine. 1: to be sent as `result`. 2: not to be sent. 3: for the service to check. */
  filterClientAntispam(text: string): { type?: number; result?: string }
  /**
   * A message has its id at once, so that it can be shown while it travels. With the id of one that failed it is that
   * message once more: the peer has it once, even if only the answer was lost.
   */
  send(peer: string, message: ImOutgoing, failedId?: string): { idClient: string; sent: Promise<ImMessageRecord> }
  /** Recalls one of my messages. */
  recallMsg(message: ImMessageRecord): Promise<unknown>

  /** Dials at once, whatever has ended the connection. */
  redial(token: string): void
  disconnect(): void
}

export const im = {
  /** Starts connecting as that user. */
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
