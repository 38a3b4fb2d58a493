import { defineStore } from 'pinia'
import { computed, shallowReactive } from 'vue'
import { api, settingValue, type Id } from '@/api'
import type { Userinfo } from '@/api/records/user'
import { im, type ImConnection, type ImHandlers, type ImLineStatus, type ImSessionRecord } from '@/platform/im'
import { router } from '@/runtime'

/** The listing card that is sent when a chat opens. */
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
  /** The user has edited and saved it. */
  isEdit?: boolean
}

/** 'off': no user is logged in. 'unavailable': the site has no chat, or the chat package could not be loaded. */
export type ImStatus = 'off' | 'dialling' | ImLineStatus | 'unavailable'

/** A user's connection to the chat service. */
interface Line {
  account: string
  token: string
  /** The first token was rejected, and this is a new one. */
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

/** The state that belongs to one user. */
const emptyState = () => ({
  status: 'off' as ImStatus,
  /** Set once the connection has been ready for the first time. */
  NIM: undefined as ImConnection | undefined,
  validFriends: [] as string[],
  /** The chat sessions, not the friends. The latest one is last. */
  friendslist: [] as ImSessionRecord[],
  blacklist: [] as string[],
  curAccount: undefined as string | undefined,
  pending: undefined as { peer: string; fyData: FyData } | undefined,
})

/** The user's one chat connection. */
export const useImStore = defineStore('im', () => {
  const state = shallowReactive(emptyState())
  const monitors = new Set<Partial<ImHandlers>>()
  let line: Line | undefined

  function updataValidFriends(accounts: string[] = []) {
    state.validFriends = accounts
  }

  const befriend = (account: string) => updataValidFriends([...new Set([...state.validFriends, account])])

  /** Adds a friend, because the service only delivers messages between friends. */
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

  /** Toggles a single account, or adds a list of accounts. */
  function actionBlacklist(value: string | string[]) {
    state.blacklist =
      typeof value === 'string' && state.blacklist.includes(value)
        ? state.blacklist.filter((account) => account !== value)
        : [...new Set(state.blacklist.concat(value))]
  }

  /** Passes events to the store first, then to the pages. Ignores events of a closed connection. */
  function handlersOf(own: Line) {
    const ownHandlers: ImHandlers = {
      onstatus(status) {
        // The token may have expired. Retry once with a new one.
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
      if (line === own) for (const handlers of [ownHandlers, ...monitors]) handlers[name]?.(report)
    }
    const names = Object.keys(ownHandlers) as (keyof ImHandlers)[]
    return Object.fromEntries(names.map((name) => [name, relay(name)])) as unknown as ImHandlers
  }

  /** Subscribes a page to the connection's events. Returns a function that unsubscribes. */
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
    const appKey = account && (await settingValue('env.im_app_key'))
    const login = { appKey: String(appKey), account, token }
    // The user may have logged out during the wait.
    const connect = () => (line === own ? im.connect(login, handlersOf(own)) : undefined)
    const nim = appKey ? await im.whenNeeded().then(connect).catch(console.warn) : undefined
    if (line !== own) nim?.disconnect()
    else if (nim) own.nim = nim
    else state.status = 'unavailable'
  }

  /**
   * Connects the user, unless they are connected. If another device has ended the connection, only `imRedial`
   * reconnects.
   */
  async function imAction({ yx_accid: account = '', yx_token: token = '' }: Userinfo) {
    if (line?.account !== account) imLogout()
    else if (!['refused', 'unavailable'].includes(state.status)) return
    await dial(account, token)
  }

  const isReady = () => state.status === 'ready'

  /** Reconnects now, with the current token. */
  async function imRedial() {
    const own = line
    if (!own) return
    state.status = 'dialling'
    const answer = await api.getImUser().catch(() => undefined)
    // It may have reconnected by itself meanwhile.
    if (line !== own || isReady()) return
    own.isRenewed = true
    await dial(answer?.data.yx_accid ?? own.account, answer?.data.yx_token ?? own.token)
  }

  /** Opens the chat with a friend, and sends them `fyData`. */
  function actionImChart({ account, fyData }: { account: string; fyData?: FyData }) {
    state.curAccount = account
    state.pending = fyData && { peer: account, fyData }
    return router.push({ name: 'imDetail', query: { account } })
  }

  /** Deletes a session in the app, and at the service if possible. */
  async function dropSession(account: string) {
    state.friendslist = state.friendslist.filter(({ to }) => to !== account)
    await state.NIM?.deleteSession(account).catch(() => {})
  }

  /** Removes a former friend, whichever side has ended the friendship. */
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
    /** The card that the current chat still has to send. */
    getFyData: computed(() => (state.pending?.peer === state.curAccount ? state.pending?.fyData : undefined)),
    getFastTips: computed(() => FAST_TIPS),
    updataCurAccount: (account: string) => void (state.curAccount = account),
    /** Removes the card after it has been sent. */
    updateFydata: () => void (state.pending = undefined),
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
