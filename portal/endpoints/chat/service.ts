/** The demo's chat service. Its client is `src/platform/stand-in/chat.ts`. */
import sharp from 'sharp'
import type { ImSessionRecord, ImSystemMessage } from '@/platform/im'
import type { Lexicon, Notice, Reports } from '@/platform/stand-in/chat'
import { users } from '../../city/users'
import { refuse, state, type Context, type Db, type Endpoints, type Handler } from '../../core'
import { inFull } from '../../core/dispatch'
import { tokenOf } from '../../core/sessions'
import { autoReply, chats, chatUser, MINUTE, type Body, type Message } from '../../office/chats'
import { keepUpload } from '../site/uploads'

const HISTORY = 100
const USERS_AT_ONCE = 150
const BLOCKED = 7101
const LEXICON: Lexicon = { 傻瓜: 1, 代办假证: 2, 转账: 3 }
/** The app records speech at 32 kbit/s. */
const VOICE_BYTES_PER_MS = 4

/**
 * One open event stream of an account. `report` sends an event of the chat library to the app, and
 * `hangUp` ends the stream from this side.
 */
interface Line {
  account: string
  report<Name extends keyof Reports>(name: Name, ...payload: Parameters<Reports[Name]>): void
  hangUp(): void
}

const lines = state(() => new Set<Line>())
/**
 * Returns a new array, so callers can hang up lines while they loop over it.
 */
const linesOf = (db: Db, account: string) => [...lines(db)].filter((line) => line.account === account)

/** The system messages by account. Unread ones are repeated at every login. */
const notices = state(() => new Map<string, (Notice & { isRead?: boolean })[]>())
const noticesTo = (db: Db, account: string) => notices(db).get(account) ?? []

/**
 * Stores the notice before reporting it, so that an offline user gets it from `sync` at the next
 * login. With `isRead` set it is just stored, and open lines hear nothing.
 */
function tell(db: Db, to: string, message: ImSystemMessage, isRead?: boolean) {
  const notice = { ...message, to, idServer: crypto.randomUUID(), time: Date.now(), isRead }
  notices(db).set(to, [...noticesTo(db, to), notice])
  if (!isRead) for (const line of linesOf(db, to)) line.report('onsysmsg', notice)
}

/**
 * Finds the messages in both directions, in the order in which they were sent.
 */
const between = (db: Db, ...pair: [string, string]) =>
  chats(db).messages.filter(({ from, to }) => pair.includes(from) && pair.includes(to))

/**
 * The same message is `out` for its sender and `in` for the other side, so the flow is computed
 * for each reader and not stored.
 */
const seenBy = (account: string, message: Message) => ({ ...message, flow: message.from === account ? 'out' : 'in' })

function sessionOf(db: Db, account: string, peer: string): ImSessionRecord {
  const last = between(db, account, peer).at(-1)
  // A recalled message stays in the store. The session shows a placeholder, with text, file and
  // content blanked so that they do not reach the apps.
  const shown = last?.isRecalled ? { ...last, type: 'deleteMsg', text: '', file: undefined, content: '' } : last
  return {
    to: peer,
    unread: chats(db).chatter(account).unread.get(peer) ?? 0,
    lastMsg: shown && seenBy(account, shown),
  }
}

/** Creates or updates the sessions with these peers: changes the unread counts and reports them. */
function count(db: Db, account: string, peers: string[], change: (unread: number) => number) {
  // The keys of `unread` are also the user's list of sessions: a peer with 0 is a session without
  // unread messages, and deleting the key deletes the session. That is why callers pass a change
  // that returns the same number: it creates a missing session or reports the current last
  // message.
  const { unread } = chats(db).chatter(account)
  for (const peer of peers) unread.set(peer, change(unread.get(peer) ?? 0))
  const sessions = peers.map((peer) => sessionOf(db, account, peer))
  for (const line of linesOf(db, account)) line.report('onupdatesessions', sessions)
}

function deliver(db: Db, from: string, to: string, body: Body, idClient: string = crypto.randomUUID()): Message {
  // If the last message has time 1000 and the clock still says 1000, the new one gets 1001.
  const { messages } = chats(db)
  // All messages have different times, so that every client sorts them in the same order.
  const message = { ...body, from, to, idClient, time: Math.max(Date.now(), (messages.at(-1)?.time ?? 0) + 1) }
  // Has to precede the calls of `count`, which read the last message for the sessions they report.
  messages.push(message)
  for (const line of linesOf(db, to)) line.report('onmsg', seenBy(to, message))
  count(db, from, [to], (unread) => unread)
  count(db, to, [from], (unread) => unread + 1)
  return message
}

/**
 * Finds just the user's own messages, so nobody can recall another user's message by its id. It
 * also recognises a message that is sent again.
 */
const written = (db: Db, by: string, id: string) =>
  chats(db).messages.find(({ from, idClient }) => from === by && idClient === id)

/**
 * Sends the automatic reply of a broker or adviser who is offline, unless they have written in the last ten minutes.
 */
function answerIfAway(db: Db, { from, to }: Message) {
  const away = users.all(db).find(({ yx_accid }) => yx_accid === to)
  if (!away || !['agent', 'adviser'].includes(away.account_type_key) || linesOf(db, to).length) return
  // The automatic reply is itself stored as a message from the absent user, so it starts the ten
  // minutes anew and a chat does not fill up with replies.
  const last = between(db, from, to).findLast((message) => message.from === to)
  if (!last || Date.now() - last.time > 10 * MINUTE) deliver(db, to, from, autoReply(away.phone))
}

/**
 * Takes over known fields only, so a client cannot set others, such as `isRecalled`. Any type that
 * is neither listed nor `audio` is handled as an image.
 */
async function bodyOf(db: Db, { type, text, content, tip }: Body, file: unknown): Promise<Body> {
  if (['text', 'custom', 'tip'].includes(type)) return { type, text, content, tip }
  if (!(file instanceof File)) refuse('缺少文件')
  if (type === 'audio') {
    // 32 kbit/s are 4 bytes per millisecond, so a file of 20000 bytes lasts 5000 ms.
    const dur = Math.round(file.size / VOICE_BYTES_PER_MS)
    return { type, file: { url: keepUpload(db, file, 'audio', 'mp3'), ext: 'mp3', dur } }
  }

  // The format comes from the file's content, not from its name. If sharp cannot read the file,
  // `found` is undefined and the upload is refused.
  const found = await sharp(await file.arrayBuffer())
    .metadata()
    .catch(() => undefined)
  // SVG files can contain scripts.
  if (!found || found.format === 'svg') refuse('不支持该文件格式')
  // The size after the photo's orientation tag is applied: a picture stored as 4000 × 3000 but
  // turned by 90 degrees is reported as 3000 × 4000.
  const { width: w, height: h } = found.autoOrient
  return { type: 'image', file: { url: keepUpload(db, file, 'image', found.format), w, h } }
}

/**
 * The first condition keeps users without a token from matching a request without one.
 */
const accountBy = (db: Db, token: unknown) =>
  users.all(db).find(({ yx_token }) => yx_token && yx_token === token)?.yx_accid

/** Reports the data after a login, in the same order as the library. Empty lists are not reported. */
function sync(db: Db, { account, report }: Line) {
  const { blacklist, unread } = chats(db).chatter(account)
  const [read, unreadNotices] = [true, false].map((isRead) =>
    noticesTo(db, account).filter((notice) => !!notice.isRead === isRead),
  )
  // Of the notices already read, just the recalls are sent again, so that a device that missed one
  // still learns of it. Unread notices are sent whatever their type.
  const recalls = read!.filter(({ type }) => type === 'deleteMsg')
  const sessions = [...unread.keys()].map((peer) => sessionOf(db, account, peer))
  if (blacklist.size)
    report(
      'onblacklist',
      Array.from(blacklist, (blocked) => ({ account: blocked })),
    )
  if (sessions.length) report('onsessions', sessions)
  if (recalls.length) report('onroamingsysmsgs', recalls)
  if (unreadNotices!.length) report('onofflinesysmsgs', unreadNotices!)
  report('onsyncdone')
}

function openLine(context: Context) {
  const account = accountBy(context, context.query.token)
  let line: Line

  const events = new ReadableStream<string>({
    start(stream) {
      line = {
        account: account ?? '',
        // The blank line ends an event in the event stream format.
        report: (...report) => stream.enqueue(`data: ${inFull(report, context.url)}\n\n`),
        // `delete` returns true just the first time, so a second call does not close the stream
        // again, which would throw.
        hangUp: () => lines(context).delete(line) && stream.close(),
      }
      // The app learns of a wrong token through the stream itself. The line is not added to
      // `lines`, so it gets no messages.
      if (!account) return line.report('ondisconnect', { code: 302, message: '账号或密码错误' })
      // An account can only be online on one device.
      for (const earlier of linesOf(context, account)) {
        earlier.report('ondisconnect', { code: 'kicked', reason: 'samePlatformKick', message: '被踢了' })
        earlier.hangUp()
      }
      // Added after the loop, or the new line would be kicked as well, and before `sync`, which
      // reports the stored data on it.
      lines(context).add(line)
      sync(context, line)
    },
    // Runs when the app closes the connection. Without it, the user would still count as online
    // and get no automatic replies sent for them.
    cancel: () => void lines(context).delete(line),
  })
  return new Response(events.pipeThrough(new TextEncoderStream()), {
    headers: { 'content-type': 'text/event-stream', 'cache-control': 'no-store' },
  })
}

/** Creates a handler for an operation of the user with the request's chat token. */
const own =
  (operation: (context: Context, me: string) => unknown): Handler =>
  (context) =>
    operation(context, accountBy(context, tokenOf(context.request)) ?? refuse('账号或密码错误', 302))

/** Creates a handler for an operation on a peer. */
const withPeer = (operation: (context: Context, me: string, peer: string) => unknown) =>
  own((context, me) => {
    // Some requests name the peer `to`, others `account`; `to` wins if both are present.
    const { account, to = account } = context.body
    return operation(context, me, chatUser(context, to)?.account ?? refuse('用户不存在', 404))
  })

/** Closes all connections, like a lost network. The apps reconnect by themselves. */
export const hangUp = (db: Db) => lines(db).forEach((line) => line.hangUp())

/** Replaces all chat tokens. The apps get the new ones from the portal. */
export function renewTokens(db: Db) {
  // Users without a token stay without one. Open lines continue, as the token is checked when a
  // line is opened and at each operation.
  for (const user of users.all(db)) if (user.yx_token) user.yx_token = crypto.randomUUID()
}

export const chatService: Endpoints = {
  'GET /chat/line': openLine,

  'POST /chat/users': own((context) => {
    // Accepts a single account as well as a list.
    const asked = [context.body.accounts].flat()
    if (asked.length > USERS_AT_ONCE) refuse('参数错误', 414)
    // Unknown accounts are left out of the answer, so it can be shorter than the question.
    return asked.flatMap((account) => chatUser(context, account) ?? [])
  }),
  /** Changes the user's chat profile. Like the real service, this one accepts any name, picture and account type. */
  'POST /chat/update-my-info': own(
    (context, me) => void Object.assign(chats(context).chatter(me).profile, context.body),
  ),
  'POST /chat/friends': own((db, me) => Array.from(chats(db).chatter(me).friends, (account) => ({ account }))),
  'POST /chat/add-friend': withPeer((db, me, peer) => {
    chats(db).befriend(me, peer)
    tell(db, peer, { type: 'addFriend', from: me })
  }),
  'POST /chat/delete-friend': withPeer((db, me, peer) => {
    // Friendship is mutual, so it ends on both sides.
    chats(db).chatter(me).friends.delete(peer)
    chats(db).chatter(peer).friends.delete(me)
    tell(db, peer, { type: 'deleteFriend', from: me })
  }),
  'POST /chat/block': withPeer((db, me, peer) => void chats(db).chatter(me).blacklist.add(peer)),
  'POST /chat/unblock': withPeer((db, me, peer) => void chats(db).chatter(me).blacklist.delete(peer)),

  'POST /chat/mark-notices': own((context, me) => {
    const marked = [context.body.sysMsgs].flat() as Notice[]
    // Searches the user's own notices, so ids of other users' notices have no effect. A notice
    // that was read stays read.
    for (const notice of noticesTo(context, me))
      notice.isRead ||= marked.some(({ idServer }) => idServer === notice.idServer)
  }),
  'POST /chat/lexicon': own(() => LEXICON),

  'POST /chat/history': withPeer((db, me, peer) => ({
    msgs: between(db, me, peer)
      .filter((message) => !message.isRecalled)
      .slice(-HISTORY)
      .map((message) => ({ ...seenBy(me, message), status: 'success' })),
  })),
  /** Marks a session as read, or all of them without an account. */
  'POST /chat/read': own((context, me) => {
    const { unread } = chats(context).chatter(me)
    // Skips sessions without unread messages, so that they are not reported again. Without an
    // account, each peer is compared with itself and passes.
    const peers = [...unread.keys()].filter((peer) => unread.get(peer) && peer === (context.body.account ?? peer))
    count(context, me, peers, () => 0)
  }),
  'POST /chat/delete-session': withPeer((db, me, peer) => void chats(db).chatter(me).unread.delete(peer)),

  'POST /chat/send': withPeer(async (context, me, peer) => {
    if (chats(context).chatter(peer).blacklist.has(me)) refuse('被接收方加入黑名单', BLOCKED)
    const sent = JSON.parse(String(context.body.message))
    // An app may repeat a request whose answer got lost. The same `idClient` then returns the
    // stored message instead of delivering it twice or triggering another automatic reply.
    let message = written(context, me, sent.idClient)
    if (!message) {
      message = deliver(context, me, peer, await bodyOf(context, sent, context.body.file), sent.idClient)
      answerIfAway(context, message)
    }
    return { ...seenBy(me, message), status: 'success' }
  }),
  'POST /chat/recall': own((context, me) => {
    const message = written(context, me, (context.body.msg as Message).idClient)
    if (!message || message.isRecalled || Date.now() - message.time > 2 * MINUTE) refuse('撤回时间超限', 508)
    // Set before the calls of `count` below, so that the sessions they report already show the
    // placeholder.
    message.isRecalled = true
    const recall = { type: 'deleteMsg', from: me, deletedIdClient: message.idClient }
    tell(context, message.to, recall)
    // Notify the sender's other devices, too.
    tell(context, me, recall, true)
    // The sender's unread count stays the same; the call just reports the changed last message.
    // The recipient's count drops by one, but not below 0 if the message was already read.
    count(context, me, [message.to], (unread) => unread)
    count(context, message.to, [me], (unread) => Math.max(0, unread - 1))
  }),
}
