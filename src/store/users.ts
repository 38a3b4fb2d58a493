import { defineStore } from 'pinia'
import { computed, ref, shallowRef } from 'vue'
import { api, ApiError, latestOnly, isAborted, type ResponseRecord, showFailure } from '@/api'
import { renewedToken } from '@/api/failure'
import type { Userinfo } from '@/api/records/user'
import { hideLoading, showLoading } from '@/runtime'
import { useImStore } from './im'
import { menuKeys } from './menu-keys'
import { useReactionsStore } from './reactions'
import { getStore, switchStoreTo, removeStore, setStore } from './stored'

const STORED_TOKEN = 'xcxautologin'

/** The store for the logged-in user and their session. */
export const useUsersStore = defineStore('users', () => {
  const token = ref('')
  const userinfo = ref<Userinfo>()
  const menu = menuKeys()
  const bindTips = ref(true)
  const logins = ref(0)
  const logoutReason = ref('')
  /** The attempt in progress to restore the stored login. */
  const silentLogin = shallowRef<Promise<unknown>>()
  /** The delay before the next attempt to restore the stored login, in milliseconds. Doubles after each failure. */
  let retryDelay = 3000

  /** Returns false if a login in another browser window has replaced the stored token. */
  const ownsStoredToken = () => getStore(STORED_TOKEN) === token.value

  /** Logs the user out. `reason` is empty if the user has logged out themselves. */
  function endSession(reason: string) {
    const isByUser = !reason
    const isVisitor = !token.value
    // This function also runs when the server refuses a visitor's request. But a visitor has no session that could end.
    if (isVisitor && !isByUser) return
    logoutReason.value = reason
    if (isByUser || ownsStoredToken()) {
      void removeStore(STORED_TOKEN)
      switchStoreTo(undefined, isByUser)
    }
    token.value = ''
    // Forget an automatic login that is still loading the admin menu, because other pages would wait for it.
    silentLogin.value = undefined
  }

  /** Sets the logged-in user. Without `user`, logs the user out, and the login page shows the `reason`. */
  function updateUserinfo(user?: Userinfo, reason = '') {
    const before = userinfo.value
    if (user?.id !== before?.id) {
      switchStoreTo(user?.id)
      menu.forget()
      useImStore().imLogout()
      useReactionsStore().forget()
    } else if (user?.account_type_key !== before?.account_type_key) void menu.read()
    if (!user) endSession(reason)
    userinfo.value = user
  }

  /** Sets the logged-in user and connects them to the chat service. */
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

  /** Refetches the user's profile. Ignores the response if the user has logged out meanwhile. */
  async function reloadUserinfo() {
    const isNewest = latestOnly(userinfo)
    const { data } = await api.getUserProfile()
    if (data.id !== userinfo.value?.id || !isNewest()) return
    // Store the token for another 7 days, so that users who return every week stay logged in.
    keepToken(token.value, true)
    void actionUserinfo(data)
  }

  /** Refetches the user's profile. If nobody is logged in, tries to restore the stored login. Never rejects. */
  const refetchUserinfo = async () => (userinfo.value ? reloadUserinfo().catch(() => {}) : actionSilentLogin())

  function keepToken(value: string, isRenewal = false) {
    if (!isRenewal || ownsStoredToken()) setStore(STORED_TOKEN, value, 0, '')
    token.value = value
  }

  /** Logs a user in with a token. With `showing`, the user sees a loading overlay and any error. */
  async function logIn(newToken: string, { showing = true, isRetry = false } = {}): Promise<ResponseRecord<Userinfo>> {
    const previousToken = token.value
    const wasLoggedIn = !!userinfo.value
    const isRenewal = wasLoggedIn && !showing
    const isAccountSwitch = wasLoggedIn && showing
    // The token can change again while the requests below are in flight, for example because the user logs out. The
    // responses are then stale.
    const isCurrent = () => token.value === newToken
    keepToken(newToken, isRenewal)
    if (showing) showLoading('用户数据同步中...', { mask: true })
    try {
      const profile = await api.getUserProfile()
      if (!token.value) throw new ApiError('loginOver')
      if (!isCurrent()) return profile
      void actionUserinfo(profile.data)
      await menu.read()
      const isSameUser = userinfo.value?.id === profile.data.id
      if (!isRenewal && isSameUser) logins.value++
      return profile
    } catch (reason) {
      if (isAborted(reason) || (token.value && !isCurrent())) throw new ApiError('loginOver')
      const isRefused = reason instanceof ApiError && reason.kind === 'refused' && ownsStoredToken()
      if (isRefused) void removeStore(STORED_TOKEN)
      const isStillLoggedIn = !!userinfo.value
      if (!isStillLoggedIn) token.value = ''
      else if (isAccountSwitch) keepToken(previousToken)
      // If `newToken` has expired, the server's response contains a valid token. Retry with the valid one.
      const validToken = !isRetry && renewedToken(reason)
      if (validToken) return await logIn(validToken, { isRetry: true })
      if (isRefused && !isStillLoggedIn) switchStoreTo()
      if (showing) showFailure(reason, '同步用户数据失败，')
      throw reason
    } finally {
      if (showing) hideLoading()
    }
  }

  /** Logs a user in with a token. With `bool: false`, shows neither a loading overlay nor an error. */
  const actionToken = (argument: string | { token: string; bool: boolean }) =>
    typeof argument === 'string' ? logIn(argument) : logIn(argument.token, { showing: argument.bool })

  function retrySilentLogin() {
    setTimeout(() => document.hidden || actionSilentLogin(), retryDelay)
    retryDelay *= 2
  }

  /**
   * Restores the login from the last use of the app. If this fails, tries again later, unless the server has refused
   * the token. Never rejects.
   */
  function actionSilentLogin(): Promise<unknown> | undefined {
    // A logged-in user needs no new login. `find` loads their admin menu again if the last attempt has failed.
    if (userinfo.value) return menu.find()
    const stored = !silentLogin.value && getStore<string>(STORED_TOKEN)
    if (stored)
      silentLogin.value = logIn(stored, { showing: false })
        .catch(retrySilentLogin)
        .finally(() => (silentLogin.value = undefined))
    return silentLogin.value
  }

  return {
    getLogin: computed(() => !!userinfo.value),
    /** Whether no user is logged in, and there is also no stored login that the app could restore. */
    getVisitor: computed(() => !userinfo.value && !silentLogin.value && !getStore(STORED_TOKEN)),
    getToken: computed(() => token.value),
    getUserinfo: computed(() => userinfo.value),
    getUserinfoId: computed(() => userinfo.value?.id ?? ''),
    getUserinfoPhone: computed(() => userinfo.value?.phone ?? ''),
    getUserinfoAccount: computed(() => userinfo.value?.account_type_key ?? ''),
    getUserinfoRole: computed(() => userinfo.value?.role_key ?? ''),
    getUserinfoName: computed(() => userinfo.value?.nickname || userinfo.value?.name || ''),
    /** False once the user has closed the reminder to add a phone number to their account. */
    getBindTips: computed(() => bindTips.value),
    getMenuKeyArr: computed(() => menu.keys.value ?? []),
    getMenuKnown: computed(() => !!menu.keys.value),
    /** The number of logins since the app started. Renewals of the token do not count. */
    getLogins: computed(() => logins.value),
    /** Why the last session has ended, as a text for the user. Empty if they have logged out themselves. */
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
