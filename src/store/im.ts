import { defineStore } from 'pinia'
import { computed, shallowReactive, watch } from 'vue'
import { api, settingValue, type Id } from '@/api'
import type { Userinfo } from '@/api/records/user'
import {
  im,
  type ImConnection,
  type ImFailure,
  type ImHandlers,
  type ImMessageRecord,
  type ImOutgoing,
  type ImSessionRecord,
} from '@/platform/im'
import { currentPage, hideLoading, router, showLoading, showModal, showToast } from '@/runtime'

/** The listing card that a chat opens with. */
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
  /** The user has saved it. */
  isEdit?: boolean
}

/** Whom a message goes to, and who hears of it: once as it sets out, and again when it has arrived or failed. */
export interface Delivery {
  to: string
  callBack(message: ImMessageRecord): void
}

const FAST_TIPS: readonly FastTip[] = [
  '请您稍等片刻,正在为您查询。',
  '您好,在的。',
  '亲,您想了解哪方面的信息?',
  '您好,请问有什么可以帮到您的!',
  '方便的话留个联系方式,我稍后详细向您介绍。',
  '很高兴为你服务!',
].map((name, index) => ({ id: index + 1, name }))

const NOT_READY = '通讯通道初始化中，请稍后重试....'
const BLOCKED_BY_PEER = 7101
/** How long a chat button waits for a connection that is being made. */
const PATIENCE = 3000

/** All that belongs to one user. */
const emptyState = () => ({
  /** The login that `NIM` is, or is being, made for. */
  login: undefined as { account: string } | undefined,
  NIM: undefined as ImConnection | undefined,
  nimReady: false,
  isLost: false,
  validFriends: [] as string[],
  /** The sessions, not the friends; the one reported last is last. */
  friendslist: [] as ImSessionRecord[],
  blacklist: [] as string[],
  unreadNumber: 0,
  curAccount: undefined as string | undefined,
  pending: undefined as { peer: string; fyData: FyData } | undefined,
})

function logChat({ id, fyData, share_from, spm }: ChatPartner) {
  if (!id || fyData?.object_type === 'house_types') return
  const { object_type, object_id } = fyData?.object_type ? fyData : { object_type: 'users', object_id: id }
  const action = { action_type: 'im', object_type, object_id, target_id: id, share_from, spm: spm || undefined }
  api.getClientActionCreate(action).catch(() => {})
}

/** The user's one chat connection. */
export const useImStore = defineStore('im', () => {
  const state = shallowReactive(emptyState())
  const monitors = new Set<Partial<ImHandlers>>()

  function updataValidFriends(accounts: string[] = []) {
    state.validFriends = accounts
  }

  const befriend = (account: string) => updataValidFriends([...new Set([...state.validFriends, account])])

  /** The only place where the unread messages are counted. */
  function updateFriendslist(sessions: ImSessionRecord[]) {
    const [reported, friends] = [new Set(sessions.map(({ to }) => to)), new Set(state.validFriends)]
    state.friendslist = [...state.friendslist.filter(({ to }) => !reported.has(to)), ...sessions]
    state.unreadNumber = state.friendslist.reduce((sum, { to, unread }) => sum + (friends.has(to) ? unread : 0), 0)
  }

  /** One account is toggled; a list only adds. */
  function actionBlacklist(value: string | string[]) {
    state.blacklist =
      typeof value === 'string' && state.blacklist.includes(value)
        ? state.blacklist.filter((account) => account !== value)
        : [...new Set(state.blacklist.concat(value))]
  }

  const ownHandlers: ImHandlers = {
    onsyncdone: () => Object.assign(state, { nimReady: true, isLost: false }),
    ondisconnect: () => (state.isLost = true),
    onfriends: updataValidFriends,
    onblacklist: actionBlacklist,
    onsessions: updateFriendslist,
    onmsg() {},
    onsysmsg({ type, from }) {
      if (type === 'addFriend') befriend(from)
      if (type === 'deleteFriend') void dropFriend(from)
    },
  }

  /** The store hears every report, then the pages; nobody hears a connection that has been ended. */
  function handlersOf(login: typeof state.login) {
    const relay = (name: keyof ImHandlers) => (report: never) => {
      if (state.login === login) for (const handlers of [ownHandlers, ...monitors]) handlers[name]?.(report)
    }
    const names = Object.keys(ownHandlers) as (keyof ImHandlers)[]
    return Object.fromEntries(names.map((name) => [name, relay(name)])) as unknown as ImHandlers
  }

  /** Lets a page hear the connection's reports, until it calls the function that it gets. */
  function imActionMonitor(handlers: Partial<ImHandlers>): () => void {
    monitors.add(handlers)
    return () => monitors.delete(handlers)
  }

  function imLogout() {
    const { NIM } = state
    Object.assign(state, emptyState())
    NIM?.disconnect()
  }

  /** Opens the user's connection, unless it stands already. */
  async function imAction({ yx_accid: account = '', yx_token: token = '' }: Userinfo) {
    if (state.login?.account === account && (state.nimReady || !state.isLost)) return
    imLogout()
    const login = (state.login = { account })
    const appKey = account && (await settingValue('env.im_app_key'))
    const connect = appKey && (await im.load().catch(console.warn))
    if (state.login !== login) return
    if (connect) state.NIM = connect({ appKey: String(appKey), account, token }, handlersOf(login))
    else state.isLost = true
  }

  function connecting() {
    showLoading('加载中...')
    return new Promise<void>((resolve) => {
      const stop = watch(() => state.nimReady || state.isLost, end)
      const timer = setTimeout(end, PATIENCE)
      function end() {
        stop()
        clearTimeout(timer)
        resolve(hideLoading())
      }
    })
  }

  /** Opens the chat with a friend. A card goes to them and to nobody else. */
  function actionImChart({ account, fyData }: { account: string; fyData?: FyData }) {
    state.curAccount = account
    state.pending = fyData && { peer: account, fyData }
    return router.push({ name: 'imDetail', query: { account } })
  }

  /** Opens the chat with somebody, making them a friend first. */
  async function actionIsfriend(partner: ChatPartner) {
    const account = partner.yx_accid ?? ''
    const asker = currentPage()
    if (!state.nimReady && !state.isLost) await connecting()
    const { NIM } = state
    if (!NIM || !state.nimReady) return showToast(NOT_READY)
    if (state.blacklist.includes(account)) {
      const content = '您已将此用户加入黑名单中，请前往黑名单列表操作'
      if (await showModal({ title: '温馨提示', content, confirmText: '立即前往' }))
        await router.push({ name: 'imList' })
      return
    }
    logChat(partner)
    const friends = await NIM.getFriends().catch(() => showToast('好友列表获取失败，请稍后重试'))
    if (!friends) return
    if (!friends.includes(account) && !(await actionAddFriends(NIM, account))) return
    if (state.NIM !== NIM) return
    befriend(account)
    if (currentPage() === asker) await actionImChart({ account, fyData: partner.fyData })
  }

  const actionAddFriends = (NIM: ImConnection, account: string) =>
    NIM.addFriend(account).then(
      () => true,
      () => showToast('添加好友失败，请稍后重试'),
    )

  /** Ends a session here and at the service, whatever that answers. */
  async function dropSession(account: string) {
    state.friendslist = state.friendslist.filter(({ to }) => to !== account)
    updateFriendslist([])
    await state.NIM?.deleteSession(account).catch(() => {})
  }

  /** What follows the end of a friendship, whichever side ended it. */
  function dropFriend(account: string) {
    updataValidFriends(state.validFriends.filter((friend) => friend !== account))
    return dropSession(account)
  }

  async function send(message: ImOutgoing, delivery: Delivery, replaces?: string): Promise<void> {
    if (!state.NIM || !state.login) return showToast(NOT_READY)
    const { to, callBack } = delivery
    const { idClient, sent } = state.NIM.send(to, message)
    const file =
      'blob' in message ? { url: URL.createObjectURL(message.blob), ext: 'mp3', dur: message.dur } : undefined
    const draft = { ...message, file, idClient, replaces, from: state.login.account, to, flow: 'out', time: Date.now() }
    // A file has no size to be drawn in until the service has seen it.
    if (!file) callBack({ ...draft, status: 'sending' })
    try {
      callBack({ ...(await sent), replaces })
      if (file) URL.revokeObjectURL(file.url)
    } catch (failure) {
      const isInBlackList = (failure as ImFailure).code === BLOCKED_BY_PEER
      showToast(isInBlackList ? '你已被对方拉黑，对方无法接收该消息' : '消息发送失败')
      callBack({ ...draft, status: 'fail', isInBlackList, sendAgain: () => send(message, delivery, idClient) })
    }
  }

  /** Tells whether the text has set out. */
  function actionSendRequest(text: string, delivery: Delivery): boolean {
    const verdict = state.NIM?.filterClientAntispam(text)
    if (!verdict || verdict.type === 2) {
      showToast(verdict ? '所发内容包含敏感词，拒绝发送' : NOT_READY)
      return false
    }
    const clientAntiSpam = verdict.type === 3 || undefined
    void send({ type: 'text', text: verdict.type === 1 ? verdict.result : text, clientAntiSpam }, delivery)
    return true
  }

  /** Tells whether the message is recalled. */
  const actionRebackMessage = async (message: ImMessageRecord) =>
    !!(await state.NIM?.deleteMsg(message).then(
      () => true,
      () => showToast('消息已超过2分钟，不能撤回'),
    ))

  return {
    getNIM: computed(() => state.NIM),
    getNimReady: computed(() => state.nimReady),
    /** The connection could not be made, or has broken. */
    getIsLost: computed(() => state.isLost),
    getValidFriends: computed(() => state.validFriends),
    getFriendslist: computed(() => state.friendslist),
    getBlacklist: computed(() => state.blacklist),
    getUnreadNumber: computed(() => state.unreadNumber),
    getCurAccount: computed(() => state.curAccount),
    /** The card that waits to be sent to the current peer. */
    getFyData: computed(() => (state.pending?.peer === state.curAccount ? state.pending?.fyData : undefined)),
    getFastTips: computed(() => FAST_TIPS),
    updataCurAccount: (account: string) => void (state.curAccount = account),
    /** The waiting card has been taken. */
    updateFydata: () => void (state.pending = undefined),
    updataValidFriends,
    updateFriendslist,
    imAction,
    imActionMonitor,
    imLogout,
    actionIsfriend,
    actionImChart,
    actionBlacklist,
    dropSession,
    dropFriend,
    actionSendRequest,
    actionSendRequestImage: (blob: File, delivery: Delivery) => send({ type: 'image', blob }, delivery),
    actionSendRequestAudio: (blob: File, dur: number, delivery: Delivery) =>
      send({ type: 'audio', blob, dur }, delivery),
    actionSendRequestCustom: (data: object, delivery: Delivery) =>
      send({ type: 'custom', content: JSON.stringify(data) }, delivery),
    actionRebackMessage,
  }
})
