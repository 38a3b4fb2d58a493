import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import { api, ApiError, latestOnly, isAborted, type ResponseRecord, showFailure } from '@/api'
import { renewedToken } from '@/api/failure'
import type { Userinfo } from '@/api/records/user'
import { hideLoading, showLoading } from '@/runtime'
import { useImStore } from './im'
import { menuKeys } from './menu-keys'
import { useReactionsStore } from './reactions'
import { getStore, keepFor, removeStore, setStore } from './stored'

const STORED_TOKEN = 'xcxautologin'

/** Who is logged in. */
export const useUsersStore = defineStore('users', () => {
  const token = ref('')
  const userinfo = ref<Userinfo>()
  const menu = menuKeys()
  const bindTips = ref(true)
  const logins = ref(0)
  const logoutReason = ref('')
  /** The login of an earlier run, while it is under way. */
  const silentLogin = shallowRef<Promise<unknown>>()
  /** From a failed one to the next try, in milliseconds; each time longer. */
  let pause = 1500

  /** In another window of the browser somebody else may have logged in since, and stays the one who is kept. */
  const isKept = () => getStore(STORED_TOKEN) === token.value

  /** With no user: the logout, and why it came if it was not the user's doing. */
  function updateUserinfo(user?: Userinfo, reason = '') {
    const before = userinfo.value
    if (user?.id !== before?.id) {
      keepFor(user?.id)
      menu.forget()
      useImStore().imLogout()
      useReactionsStore().forget()
    } else if (user?.account_type_key !== before?.account_type_key) void menu.read()
    if (!user) {
      // Of several requests that find the login over, the first one tells.
      if (token.value || !reason) logoutReason.value = reason
      if (!reason || isKept()) {
        void removeStore(STORED_TOKEN)
        keepFor()
      }
      token.value = ''
    }
    userinfo.value = user
  }

  /** Keeps the user and opens their chat connection, fetching their IM account first when the profile has none. */
  async function actionUserinfo(user?: Userinfo) {
    updateUserinfo(user)
    if (!user) return
    if (!user.yx_accid) {
      const account = await api.getImUser().catch(showFailure)
      if (userinfo.value?.id !== user.id) return
      updateUserinfo({ ...userinfo.value, ...account?.data })
    }
    await useImStore().imAction(userinfo.value!)
  }

  /** Reads the user's record again. The request outlives navigation, and must not undo a logout. */
  async function reloadUserinfo() {
    const isNewest = latestOnly(userinfo)
    const { data } = await api.getUserProfile()
    if (data.id === userinfo.value?.id && isNewest()) void actionUserinfo(data)
  }

  /** Brings the user up to date behind the scenes. A failure leaves them as they were. */
  const refetchUserinfo = async () => (userinfo.value ? reloadUserinfo().catch(() => {}) : actionSilentLogin())

  function keepToken(value: string, isRenewal = false) {
    if (!isRenewal || isKept()) setStore(STORED_TOKEN, value, 0, '')
    token.value = value
  }

  async function logIn(newToken: string, showing: boolean, mayRetry: boolean): Promise<ResponseRecord<Userinfo>> {
    const tokenBefore = token.value
    const isRenewal = !showing && !!userinfo.value
    // The answers outlive navigation. Once a renewal, another login or a logout has come, they change nothing.
    const isCurrent = () => token.value === newToken
    keepToken(newToken, isRenewal)
    if (showing) showLoading('用户数据同步中...', { mask: true })
    try {
      const profile = await api.getUserProfile()
      if (!token.value) throw new ApiError('loginOver')
      if (!isCurrent()) return profile
      void actionUserinfo(profile.data)
      await menu.read()
      if (!isRenewal) logins.value++
      return profile
    } catch (reason) {
      if (isAborted(reason) || (token.value && !isCurrent())) throw new ApiError('loginOver')
      const isRefused = reason instanceof ApiError && reason.kind === 'refused' && isKept()
      if (isRefused) void removeStore(STORED_TOKEN)
      if (!userinfo.value) token.value = ''
      // A failed switch of users must not leave the one on the screen acting as the other.
      else if (showing) keepToken(tokenBefore)
      const renewed = mayRetry && renewedToken(reason)
      if (renewed) return await logIn(renewed, true, false)
      if (isRefused && !userinfo.value) keepFor()
      if (showing) showFailure(reason, '同步用户数据失败，')
      throw reason
    } finally {
      if (showing) hideLoading()
    }
  }

  /** Where every login ends: takes the token and loads the profile and the menu keys. `bool: false` shows nothing. */
  const actionToken = (argument: string | { token: string; bool: boolean }) =>
    typeof argument === 'string' ? logIn(argument, true, true) : logIn(argument.token, argument.bool, true)

  /**
   * Finds out what is not known of the user yet: the login of an earlier run, or the menu keys, which may have failed.
   * Never fails, and what did is asked for again by itself. A refused token is not.
   */
  function actionSilentLogin(): Promise<unknown> | undefined {
    if (userinfo.value) return menu.find()
    const stored = !silentLogin.value && getStore<string>(STORED_TOKEN)
    if (stored)
      silentLogin.value = logIn(stored, false, true)
        .catch(() => void setTimeout(() => document.hidden || actionSilentLogin(), (pause *= 2)))
        .finally(() => (silentLogin.value = undefined))
    return silentLogin.value
  }

  return {
    getLogin: computed(() => !!userinfo.value),
    /** Nobody is logged in, nor will be as soon as the server can be reached. */
    getVisitor: computed(() => !userinfo.value && !silentLogin.value && !getStore(STORED_TOKEN)),
    getToken: computed(() => token.value),
    getUserinfo: computed(() => userinfo.value),
    getUserinfoId: computed(() => userinfo.value?.id ?? ''),
    getUserinfoPhone: computed(() => userinfo.value?.phone ?? ''),
    getUserinfoAccount: computed(() => userinfo.value?.account_type_key ?? ''),
    getUserinfoRole: computed(() => userinfo.value?.role_key ?? ''),
    getUserinfoName: computed(() => userinfo.value?.nickname || userinfo.value?.name || ''),
    /** The tip to bind a phone may still show. */
    getBindTips: computed(() => bindTips.value),
    getMenuKeyArr: computed(() => menu.keys.value ?? []),
    getMenuKnown: computed(() => !!menu.keys.value),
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
    refetchUserinfo,
    actionSilentLogin,
  }
})
