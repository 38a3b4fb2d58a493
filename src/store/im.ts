import { defineStore } from 'pinia'
import { computed, shallowReactive } from 'vue'
import { api, settingValue, type Id } from '@/api'
import type { Userinfo } from '@/api/records/user'
import { im, type ImConnection, type ImHandlers, type ImLineStatus, type ImSessionRecord } from '@/platform/im'
import { router } from '@/runtime'

/** A chat message that shows a listing, a project or a community as a card. */
export interface FyData {
  object_type?: string
  object_id?: Id
  title: string
  thumb?: string
  tag: string
  desc: string
  price: string
  path: string
}

export interface ChatPartner {
  id?: Id
  yx_accid?: string
  fyData?: FyData
  share_from?: Id
  spm?: string
}

export interface FastTip {
  id: number
  name: string
  /** Whether the user has changed the text of this prepared chat message. */
  isEdit?: boolean
}

/**
 * The state of the chat connection. 'off': no user is logged in. 'unavailable': the site has no chat, or its code could
 * not be loaded.
 */
export type ImStatus = 'off' | 'dialling' | ImLineStatus | 'unavailable'

/** The connection of one user to the chat service. */
interface Line {
  account: string
  token: string
  /** Whether the app is connecting with a renewed token. If this token is refused, too, the app gives up. */
  isRenewed?: boolean
  nim?: ImConnection
}

const FAST_TIPS: readonly FastTip[] = [
  '请您稍等片刻,正在为您查询。',
  '您好,在的。',
  '亲,您想了解哪方面的信息?',
  '您好,请问有什么可以帮到您的!',
  '方便的话留个联系方式,我稍后详细向您介绍。',
  '很高兴为你服务!',
].map((name, index) => ({ id: index + 1, name }))

const emptyState = () => ({
  status: 'off' as ImStatus,
  /** The chat connection. Undefined until it has been ready for the first time. */
  NIM: undefined as ImConnection | undefined,
  validFriends: [] as string[],
  /** The user's chats. A changed chat moves to the end. The name is misleading: the friends are in `validFriends`. */
  friendslist: [] as ImSessionRecord[],
  blacklist: [] as string[],
  curAccount: undefined as string | undefined,
  /** A message that shows a listing, for example. The app sends it when the chat with the account `peer` has opened. */
  firstMessage: undefined as { peer: string; fyData: FyData } | undefined,
})

/** The store for the chat: the user's connection to the chat service, friends and chats. */
export const useImStore = defineStore('im', () => {
  const state = shallowReactive(emptyState())
  const monitors = new Set<Partial<ImHandlers>>()
  let line: Line | undefined

  function updataValidFriends(accounts: string[] = []) {
    state.validFriends = accounts
  }

  const befriend = (account: string) => updataValidFriends([...new Set([...state.validFriends, account])])

  /** Adds an account to the user's friends, because the chat service only delivers messages between friends. */
  async function makeFriend(account: string) {
    const nim = state.NIM
    if (state.validFriends.includes(account)) return
    await nim?.addFriend(account)
    if (state.NIM === nim) befriend(account)
  }

  function updateFriendslist(sessions: ImSessionRecord[]) {
    const reported = new Set(sessions.map(({ to }) => to))
    state.friendslist = [...state.friendslist.filter(({ to }) => !reported.has(to)), ...sessions]
  }

  const unreadNumber = computed(() => {
    const friends = new Set(state.validFriends)
    return state.friendslist.reduce((sum, { to, unread }) => sum + (friends.has(to) ? unread : 0), 0)
  })

  /** Adds an array of accounts to the blacklist, or toggles a single account. */
  function actionBlacklist(value: string | string[]) {
    const isRemoval = typeof value === 'string' && state.blacklist.includes(value)
    state.blacklist = isRemoval
      ? state.blacklist.filter((account) => account !== value)
      : [...new Set(state.blacklist.concat(value))]
  }

  /** Returns handlers that pass the events of a connection to this store, and then to the subscribed pages. */
  function handlersOf(own: Line) {
    const ownHandlers: ImHandlers = {
      onstatus(status) {
        // The chat service refuses an expired token. Reconnect once with a new token.
        if (status === 'refused' && !own.isRenewed) return void imRedial()
        if (status === 'ready') {
          state.NIM = own.nim
          own.isRenewed = false
        }
        state.status = status
      },
      onfriends: updataValidFriends,
      onblacklist: actionBlacklist,
      onsessions: updateFriendslist,
      onmsg() {},
      onsysmsg({ type, from }) {
        if (type === 'addFriend') befriend(from)
        if (type === 'deleteFriend') void dropFriend(from)
      },
    }
    const relay = (name: keyof ImHandlers) => (report: never) => {
      // Ignore the events of a closed connection.
      if (line === own) for (const handlers of [ownHandlers, ...monitors]) handlers[name]?.(report)
    }
    const names = Object.keys(ownHandlers) as (keyof ImHandlers)[]
    return Object.fromEntries(names.map((name) => [name, relay(name)])) as unknown as ImHandlers
  }

  /** Subscribes a page to chat events, such as new messages. Returns a function that ends the subscription. */
  function imActionMonitor(handlers: Partial<ImHandlers>): () => void {
    monitors.add(handlers)
    return () => monitors.delete(handlers)
  }

  function imLogout() {
    line?.nim?.disconnect()
    line = undefined
    Object.assign(state, emptyState())
  }

  async function dial(account: string, token: string) {
    state.status = 'dialling'
    if (line?.nim) return line.nim.redial(token)
    const own: Line = (line = { account, token })
    const appKey = im.isAvailable && account && (await settingValue('env.im_app_key'))
    const login = { appKey: String(appKey), account, token }
    const hasLoggedOutMeanwhile = () => line !== own
    const connect = () => (hasLoggedOutMeanwhile() ? undefined : im.connect(login, handlersOf(own)))
    const nim = appKey ? await im.whenNeeded().then(connect).catch(console.warn) : undefined
    if (hasLoggedOutMeanwhile()) nim?.disconnect()
    else if (nim) own.nim = nim
    else state.status = 'unavailable'
  }

  /** Connects a user to the chat service. If the user already has a connection, only replaces a failed one. */
  async function imAction({ yx_accid: account = '', yx_token: token = '' }: Userinfo) {
    // The status 'kicked' (the user has logged in on another device) is not a failure. If the app reconnected, the two
    // devices would keep disconnecting each other.
    const hasFailed = state.status === 'refused' || state.status === 'unavailable'
    const isSameUser = line?.account === account
    if (isSameUser && !hasFailed) return
    if (!isSameUser) imLogout()
    await dial(account, token)
  }

  const isReady = () => state.status === 'ready'

  /** Requests a new chat token and reconnects. */
  async function imRedial() {
    const own = line
    if (!own) return
    state.status = 'dialling'
    const response = await api.getImUser().catch(() => undefined)
    const hasLoggedOutMeanwhile = line !== own
    if (hasLoggedOutMeanwhile || isReady()) return
    own.isRenewed = true
    await dial(response?.data.yx_accid ?? own.account, response?.data.yx_token ?? own.token)
  }

  /** Opens the chat with a friend. The chat page then sends `fyData`, a message that shows a listing, for example. */
  function actionImChart({ account, fyData }: { account: string; fyData?: FyData }) {
    state.curAccount = account
    state.firstMessage = fyData && { peer: account, fyData }
    return router.push({ name: 'imDetail', query: { account } })
  }

  /** Deletes a chat. Despite its name, `friendslist` is the list of chats. Never rejects. */
  async function dropSession(account: string) {
    state.friendslist = state.friendslist.filter(({ to }) => to !== account)
    await state.NIM?.deleteSession(account).catch(() => {})
  }

  /** Removes an account from the list of friends and deletes the chat, after either user has ended the friendship. */
  function dropFriend(account: string) {
    updataValidFriends(state.validFriends.filter((friend) => friend !== account))
    return dropSession(account)
  }

  return {
    getNIM: computed(() => state.NIM),
    getStatus: computed(() => state.status),
    getValidFriends: computed(() => state.validFriends),
    getFriendslist: computed(() => state.friendslist),
    getBlacklist: computed(() => state.blacklist),
    getUnreadNumber: unreadNumber,
    getCurAccount: computed(() => state.curAccount),
    /** The message that the chat page sends when it opens, for example about a listing. */
    getFyData: computed(() => (state.firstMessage?.peer === state.curAccount ? state.firstMessage?.fyData : undefined)),
    getFastTips: computed(() => FAST_TIPS),
    updataCurAccount: (account: string) => void (state.curAccount = account),
    /** Forgets the message that the chat page has just sent, so that a reopened chat does not send it again. */
    updateFydata: () => void (state.firstMessage = undefined),
    updataValidFriends,
    updateFriendslist,
    imAction,
    imActionMonitor,
    imRedial,
    imLogout,
    befriend,
    makeFriend,
    actionImChart,
    actionBlacklist,
    dropSession,
    dropFriend,
  }
})
