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

/** The logged-in user and their session. */
export const useUsersStore = defineStore('users', () => {
  const token = ref('')
  const userinfo = ref<Userinfo>()
  const menu = menuKeys()
  const bindTips = ref(true)
  const logins = ref(0)
  const logoutReason = ref('')
  /** Set while the stored login is being restored. */
  const silentLogin = shallowRef<Promise<unknown>>()
  /** The delay before the next attempt, in milliseconds. Doubles each time. */
  let pause = 1500

  /** Whether the stored login is still this one. Another user may have logged in in another browser window. */
  const isKept = () => getStore(STORED_TOKEN) === token.value

  /** Sets the user. Without one, logs out; `reason` explains a logout that the user has not asked for. */
  function updateUserinfo(user?: Userinfo, reason = '') {
    const before = userinfo.value
    if (user?.id !== before?.id) {
      keepFor(user?.id)
      menu.forget()
      useImStore().imLogout()
      useReactionsStore().forget()
    } else if (user?.account_type_key !== before?.account_type_key) void menu.read()
    if (!user) {
      // Several requests may be rejected at once: keep the first reason.
      if (token.value || !reason) logoutReason.value = reason
      if (!reason || isKept()) {
        void removeStore(STORED_TOKEN)
        keepFor()
      }
      token.value = ''
    }
    userinfo.value = user
  }

  /** Sets the user and connects them to the chat. Fetches the chat account first if the profile has none. */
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

  /** Refetches the profile in the background, or restores the stored login. Never rejects. */
  const refetchUserinfo = async () => (userinfo.value ? reloadUserinfo().catch(() => {}) : actionSilentLogin())

  function keepToken(value: string, isRenewal = false) {
    if (!isRenewal || isKept()) setStore(STORED_TOKEN, value, 0, '')
    token.value = value
  }

  async function logIn(newToken: string, showing: boolean, mayRetry: boolean): Promise<ResponseRecord<Userinfo>> {
    const tokenBefore = token.value
    const isRenewal = !showing && !!userinfo.value
    // Ignore the responses if the token has changed meanwhile: by a renewal, another login or a logout.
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
      // Switching users has failed: requests must use the old user's token again.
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

  /** Completes a login: stores the token, and loads the profile and the menu keys. Silent with `bool: false`. */
  const actionToken = (argument: string | { token: string; bool: boolean }) =>
    typeof argument === 'string' ? logIn(argument, true, true) : logIn(argument.token, argument.bool, true)

  /**
   * Restores the stored login, or loads the menu keys if they are missing. Never rejects. Retries with a growing delay,
   * unless the server has refused the token.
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
    /** Whether there is neither a user nor a stored login to restore. */
    getVisitor: computed(() => !userinfo.value && !silentLogin.value && !getStore(STORED_TOKEN)),
    getToken: computed(() => token.value),
    getUserinfo: computed(() => userinfo.value),
    getUserinfoId: computed(() => userinfo.value?.id ?? ''),
    getUserinfoPhone: computed(() => userinfo.value?.phone ?? ''),
    getUserinfoAccount: computed(() => userinfo.value?.account_type_key ?? ''),
    getUserinfoRole: computed(() => userinfo.value?.role_key ?? ''),
    getUserinfoName: computed(() => userinfo.value?.nickname || userinfo.value?.name || ''),
    /** Whether the tip to bind a phone may still be shown. */
    getBindTips: computed(() => bindTips.value),
    getMenuKeyArr: computed(() => menu.keys.value ?? []),
    getMenuKnown: computed(() => !!menu.keys.value),
    /** The number of logins, without token renewals. */
    getLogins: computed(() => logins.value),
    /** Why the last session has ended, if the user did not log out. */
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
