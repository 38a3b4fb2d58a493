import { Capacitor } from '@capacitor/core'
import { kit } from './kit'
import { service } from './service'

type OauthProvider = 'weixin' | 'apple'

export interface WechatUser {
  openId: string
  unionId: string
  nickName: string
  avatarUrl: string
}

export interface AppleIdentity {
  user: string
  identityToken: string
}

interface OauthKit {
  providers(): Promise<{ providers: 'weixin'[] }>
  wechatLogin(): Promise<void>
  wechatUserInfo(): Promise<WechatUser>
}

const oauthKit = kit<OauthKit>('TenvaraOauth', '第三方登录')

/**
 * Whether users can sign in with Apple. Only on iOS: the plugin does not support Android, and would load an external
 * script in browsers.
 */
const hasApple = () => Capacitor.getPlatform() === 'ios'

/** Signs the user in with their WeChat or Apple account. Rejects if the user cancels. */
export const oauth = service('oauth', {
  async providers(): Promise<OauthProvider[]> {
    const ofKit = (await oauthKit.ifInstalled()?.providers())?.providers ?? []
    return hasApple() ? [...ofKit, 'apple'] : ofKit
  },

  wechatLogin: async () => oauthKit.required().wechatLogin(),
  /** Resolves to the profile of the user who has signed in with `wechatLogin`. */
  wechatUserInfo: async () => oauthKit.required().wechatUserInfo(),

  async appleLogin(): Promise<AppleIdentity> {
    if (!hasApple()) throw new Error('当前设备不支持通过 Apple 登录')
    const { AppleSignIn } = await import('@capawesome/capacitor-apple-sign-in')
    // Call without options: iOS identifies the app by its bundle id, and the portal needs neither the user's name nor
    // their e-mail address.
    const { user, idToken: identityToken } = await AppleSignIn.signIn()
    if (!user || !identityToken) throw new Error('用户信息获取失败')
    return { user, identityToken }
  },
})
