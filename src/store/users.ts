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

/** The store for the logged-in user and their session. */
export const useUsersStore = defineStore('users', () => {
  const token = ref('')
  const userinfo = ref<Userinfo>()
  const menu = menuKeys()
  const bindTips = ref(true)
  const logins = ref(0)
  const logoutReason = ref('')
  /** The running attempt to restore the stored login. Undefined if there is none. */
  const silentLogin = shallowRef<Promise<unknown>>()
  /**
   * If the app cannot restore the stored login, it tries again after a delay. This variable contains the delay in
   * milliseconds. It is doubled before each use, so the first delay is 3000.
   */
  let pause = 1500

  /**
   * Whether the stored token is still the one that this browser window uses. All windows share the stored values, so a
   * login of another user in another window replaces the token. If this window then renews its own token or its session
   * expires, it must not change the stored token, because that would undo the other user's login.
   */
  const isKept = () => getStore(STORED_TOKEN) === token.value

  /**
   * Sets the logged-in user. Without `user`, logs the user out. `reason` is a text that explains the logout, if the
   * user has not logged out themselves.
   */
  function updateUserinfo(user?: Userinfo, reason = '') {
    const before = userinfo.value
    if (user?.id !== before?.id) {
      keepFor(user?.id)
      menu.forget()
      useImStore().imLogout()
      useReactionsStore().forget()
    } else if (user?.account_type_key !== before?.account_type_key) void menu.read()
    if (!user) {
      // Only store why a session has ended if there was one, that is, if there is still a token. So a later refusal
      // does not replace the reason of the first. An empty `reason` is always stored, because it means that the user
      // has logged out themselves.
      if (token.value || !reason) logoutReason.value = reason
      if (!reason || isKept()) {
        void removeStore(STORED_TOKEN)
        keepFor()
      }
      token.value = ''
    }
    userinfo.value = user
  }

  /**
   * Sets the logged-in user and connects them to the chat service. If the profile does not contain the user's chat
   * account, requests that account first.
   */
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
    if (data.id === userinfo.value?.id && isNewest()) void actionUserinfo(data)
  }

  /**
   * Refetches the user's profile. If the app has not restored the stored login yet, restores it instead. Never rejects.
   */
  const refetchUserinfo = async () => (userinfo.value ? reloadUserinfo().catch(() => {}) : actionSilentLogin())

  function keepToken(value: string, isRenewal = false) {
    if (!isRenewal || isKept()) setStore(STORED_TOKEN, value, 0, '')
    token.value = value
  }

  async function logIn(newToken: string, showing: boolean, mayRetry: boolean): Promise<ResponseRecord<Userinfo>> {
    const tokenBefore = token.value
    const isRenewal = !showing && !!userinfo.value
    // The token can change while the requests below are in flight: by a renewal, another login or a logout. If it has
    // changed, ignore the responses.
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
      // The user has tried to switch to another account, but that login has failed. Keep the user logged in to the old
      // account, with its token.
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

  /**
   * Logs a user in with a token from the server. Loads their profile and their admin menu, which determines the pages
   * that they may open. With `bool: false`, shows neither a loading overlay nor an error.
   */
  const actionToken = (argument: string | { token: string; bool: boolean }) =>
    typeof argument === 'string' ? logIn(argument, true, true) : logIn(argument.token, argument.bool, true)

  /**
   * Restores the login that was stored when the app was last used. If this fails, tries again after a delay, unless the
   * server has refused the token. Never rejects. If a user is already logged in, only makes sure that their admin menu
   * is loaded.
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
    /**
     * Whether the app is used by a visitor: no user is logged in, and there is no stored login that could be restored.
     */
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
    /** A text that explains why the last session has ended. Empty if the user has logged out themselves. */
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
