import { computed, reactive } from 'vue'
import { api, ApiError, isAborted, showFailure, type Params } from '@/api'
import type { LoginResultRecord } from '@/api/records/user'
import { oauth } from '@/platform/oauth'
import { system } from '@/platform/system'
import { hideLoading, router, showLoading, showModal, showToast } from '@/runtime'
import { useGlobalStore, useUsersStore } from '@/store'
import { isOn, isSet } from '@/utils'
import { sideLoad, whenAnswered } from './block'

/** The server's response code if no account is linked to the user's WeChat or Apple identity yet. */
const NO_ACCOUNT = 4020

export interface LoginAnswer {
  message?: string
  data: LoginResultRecord | undefined
}

export const loginRefusal = ({ data, message }: LoginAnswer) => data?.message || message || '登录失败'

/** The number of logins that the user has started. The automatic login at the start does not count. */
let loginsByUser = 0

/**
 * Logs the user in with the token from the response to a login request. If the response has no token, shows the
 * server's reason and rejects.
 */
export async function takeToken(answer: LoginAnswer) {
  const token = answer.data?.token ?? answer.data?.access_token
  if (token) {
    loginsByUser++
    return useUsersStore().actionToken(token)
  }
  const refusal = new ApiError('refused', loginRefusal(answer))
  showFailure(refusal)
  throw refusal
}

/** Asks the user whether to log out. If they agree, logs them out and opens the start page of the member area. */
export async function logOut(question = '是否要退出当前用户') {
  const users = useUsersStore()
  if (!(await showModal({ title: '退出提醒', content: question }))) return
  const loginsBefore = loginsByUser
  showLoading('正在退出，请稍后...')
  try {
    await api.getLoginOut().finally(hideLoading)
  } catch (reason) {
    // The request also fails if the user's login has already expired. The app has then logged the user out anyway.
    const isStillLoggedIn = users.getLogin
    if (isStillLoggedIn) return isAborted(reason) || showToast('退出失败，请稍后重试！', { mask: true })
  }
  // If the session has ended meanwhile, the user may have logged in again before this response.
  if (loginsByUser !== loginsBefore) return
  users.updateUserinfo()
  // Show the toast only after the navigation, because a navigation hides all toasts.
  await router.replace({ name: 'mainIndex' }, ({ name }) => name === 'mainIndex')
  showToast('退出成功！', { icon: 'success' })
}

/** Creates the state and methods for logging in with WeChat or Apple. */
export function loginMixin() {
  const global = useGlobalStore()
  /** Whether the site offers the login with WeChat, and the phone has WeChat. */
  const wechat = sideLoad(async () => {
    const { data } = await api.getSwitchThirdService()
    return { data: isSet(data?.login?.['wechat.app']) && (await oauth.providers()).includes('weixin') }
  })
  const isWechatAnswered = whenAnswered(() => [wechat])

  /** The logins with WeChat and Apple are hidden while an app store reviews the app. */
  const mayOfferLogins = computed(() => {
    // These settings are 1 during the review, and 0 after it.
    const reviewFlag = system.info.platform === 'ios' ? 'ios.ios_checked' : 'android.android_checked'
    return system.info.platform !== 'other' && !isOn(global.getGlobalControl[reviewFlag])
  })

  async function sendLogin(payload: Params, kind: 'app' | 'apple') {
    const answer = await (kind === 'app' ? api.postOauthWechatApp : api.postOauthAppleLogin)(payload)
    if (Number(answer.code) === NO_ACCOUNT)
      await router.push({ name: 'mainBind', given: { values: { ...answer.data } } })
    else await takeToken(answer)
  }

  /** Logs the user in with WeChat. */
  async function getUserInfo() {
    const refuse = (text: string) => () => void showToast(text, { mask: true })
    const agreed = await oauth.wechatLogin().then(() => true, refuse('授权列表获取失败'))
    const user = agreed && (await oauth.wechatUserInfo().catch(refuse('用户信息获取失败')))
    if (user) await sendLogin({ ...user, nickname: user.nickName }, 'app')
  }

  async function appleLogin() {
    const identity = await oauth.appleLogin().catch(() => undefined)
    if (identity) await sendLogin({ user: identity.user, identityToken: identity.identityToken }, 'apple')
  }

  return reactive({
    offersWechat: computed(() => mayOfferLogins.value && wechat.data),
    // Show the Apple button together with the WeChat button, which would move it.
    offersApple: computed(() => mayOfferLogins.value && isWechatAnswered.value && system.info.platform === 'ios'),
    getUserInfo,
    appleLogin,
  })
}
