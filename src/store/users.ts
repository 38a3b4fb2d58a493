import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import { api, ApiError, type CallOptions, isAborted, type ResponseRecord, showFailure } from '@/api'
import { renewedToken } from '@/api/failure'
import type { MenuNodeRecord } from '@/api/records/site'
import type { Userinfo } from '@/api/records/user'
import { hideLoading, showLoading } from '@/runtime'
import { useImStore } from './im'
import { getStore, keepFor, removeStore, setStore } from './stored'

const STORED_TOKEN = 'xcxautologin'

/** The keys of a menu, each before its children's. A node without a key ends its own list. */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/** Who is logged in. */
export const useUsersStore = defineStore('users', () => {
  const token = ref('')
  const userinfo = ref<Userinfo>()
  /** Missing until they could be read. */
  const menuKeyArr = ref<string[]>()
  const bindTips = ref(true)
  const logins = ref(0)
  const logoutReason = ref('')
  /** The login of an earlier run, while it is under way. */
  const silentLogin = shallowRef<Promise<unknown>>()
  let menuRead: Promise<unknown> | undefined

  /** With no user: the logout, and why it came if it was not the user's doing. */
  function updateUserinfo(user?: Userinfo, reason = '') {
    const isAnother = user?.id !== userinfo.value?.id
    if (isAnother) {
      keepFor(user?.id)
      menuRead = menuKeyArr.value = undefined
      useImStore().imLogout()
    }
    if (!user) {
      logoutReason.value = token.value && reason
      token.value = ''
      void removeStore(STORED_TOKEN)
    }
    userinfo.value = user
  }

  /** Keeps the user and opens their chat connection, fetching their IM account first when the profile has none. */
  async function actionUserinfo(user?: Userinfo) {
    updateUserinfo(user)
    if (!user) return
    if (!user.yx_accid) {
      const account = await api.getImUser().catch(() => undefined)
      if (userinfo.value?.id !== user.id) return
      updateUserinfo({ ...userinfo.value, ...account?.data })
    }
    await useImStore().imAction(userinfo.value!)
  }

  /** Reads the user's record again. The request outlives navigation, and must not undo a logout. */
  async function reloadUserinfo(options?: CallOptions) {
    const { data } = await api.getUserProfile(options)
    if (data.id === userinfo.value?.id) void actionUserinfo(data)
  }

  /** Brings the user up to date behind the scenes. A failure leaves them as they were. */
  async function refreshUserinfo() {
    if (userinfo.value) await reloadUserinfo({ quiet: true }).catch(() => {})
  }

  function readMenu() {
    const reading = api
      .getMenuGen()
      .then(({ data }) => {
        if (menuRead === reading) menuKeyArr.value = expandMenuKey(data?.nodes ?? [])
      })
      .catch(() => {})
      .finally(() => menuRead === reading && (menuRead = undefined))
    return (menuRead = reading)
  }

  function keepToken(value: string) {
    token.value = value
    setStore(STORED_TOKEN, value, 0, '')
  }

  async function logIn(newToken: string, showing: boolean, mayRetry: boolean): Promise<ResponseRecord<Userinfo>> {
    const tokenBefore = token.value
    // The answers outlive navigation. Once a renewal, another login or a logout has come, they change nothing.
    const isCurrent = () => token.value === newToken
    keepToken(newToken)
    if (showing) showLoading('用户数据同步中...', { mask: true })
    try {
      const profile = await api.getUserProfile({ quiet: true })
      if (!token.value) throw new ApiError('loginOver')
      if (!isCurrent()) return profile
      void actionUserinfo(profile.data)
      await readMenu()
      return profile
    } catch (reason) {
      if (isAborted(reason) || (token.value && !isCurrent())) throw new ApiError('loginOver')
      if (reason instanceof ApiError && reason.kind === 'refused') void removeStore(STORED_TOKEN)
      if (!userinfo.value) token.value = ''
      // A failed switch of users must not leave the one on the screen acting as the other.
      else if (showing) keepToken(tokenBefore)
      const renewed = mayRetry && renewedToken(reason)
      if (renewed) return await logIn(renewed, true, false)
      if (showing) showFailure(reason, '同步用户数据失败，')
      throw reason
    } finally {
      if (showing) hideLoading()
    }
  }

  /** Where every login ends: takes the token and loads the profile and the menu keys. `bool: false` shows nothing. */
  async function actionToken(argument: string | { token: string; bool: boolean }) {
    if (typeof argument !== 'string') return logIn(argument.token, argument.bool, true)
    const profile = await logIn(argument, true, true)
    logins.value++
    return profile
  }

  /**
   * Finds out what is not known of the user yet: the login of an earlier run, or the menu keys, which may have failed.
   * Never fails, and what did is asked for again the next time. A refused token is not.
   */
  function actionSilentLogin(): Promise<unknown> | undefined {
    if (userinfo.value) return menuKeyArr.value ? undefined : (menuRead ?? readMenu())
    const stored = !silentLogin.value && getStore<string>(STORED_TOKEN)
    if (stored) {
      silentLogin.value = logIn(stored, false, true)
        .then(() => logins.value++)
        .catch(() => {})
        .finally(() => (silentLogin.value = undefined))
    }
    return silentLogin.value
  }

  return {
    getLogin: computed(() => !!userinfo.value),
    /** Nobody is logged in, nor about to be. */
    getVisitor: computed(() => !userinfo.value && !silentLogin.value),
    getToken: computed(() => token.value),
    getUserinfo: computed(() => userinfo.value),
    getUserinfoId: computed(() => userinfo.value?.id ?? ''),
    getUserinfoPhone: computed(() => userinfo.value?.phone ?? ''),
    getUserinfoAccount: computed(() => userinfo.value?.account_type_key ?? ''),
    getUserinfoRole: computed(() => userinfo.value?.role_key ?? ''),
    getUserinfoName: computed(() => userinfo.value?.nickname || userinfo.value?.name || ''),
    /** The tip to bind a phone may still show. */
    getBindTips: computed(() => bindTips.value),
    getMenuKeyArr: computed(() => menuKeyArr.value ?? []),
    /** The menu keys could be read. */
    getMenuKnown: computed(() => !!menuKeyArr.value),
    /** Counts the logins, but not the renewals of a token. */
    getLogins: computed(() => logins.value),
    /** Why the last login has ended by itself. */
    getLogoutReason: computed(() => logoutReason.value),
    updateUserinfo,
    updateToken: (value: string) => void (token.value = value),
    updateBindTips: (flag: boolean) => void (bindTips.value = flag),
    actionToken,
    actionUserinfo,
    reloadUserinfo,
    refreshUserinfo,
    actionSilentLogin,
    /** Somebody is logged in, or will be as soon as the server can be reached. */
    hasLogin: () => !!(userinfo.value || getStore(STORED_TOKEN)),
  }
})
