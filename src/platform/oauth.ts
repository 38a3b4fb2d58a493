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

/** Elsewhere Apple's plugin has no sign-in at all, or one that loads a foreign script. */
const hasApple = () => Capacitor.getPlatform() === 'ios'

/** Signing in with another maker's account. A sign-in that the user cancels rejects. */
export const oauth = service('oauth', {
  async providers(): Promise<OauthProvider[]> {
    const ofKit = (await oauthKit.ifInstalled()?.providers())?.providers ?? []
    return hasApple() ? [...ofKit, 'apple'] : ofKit
  },

  wechatLogin: async () => oauthKit.required().wechatLogin(),
  /** The user who agreed in `wechatLogin`. */
  wechatUserInfo: async () => oauthKit.required().wechatUserInfo(),

  async appleLogin(): Promise<AppleIdentity> {
    if (!hasApple()) throw new Error('当前设备不支持通过 Apple 登录')
    const { AppleSignIn } = await import('@capawesome/capacitor-apple-sign-in')
    // Without options: iOS knows the app by its bundle id, and the portal wants neither name nor e-mail address.
    const { user, idToken: identityToken } = await AppleSignIn.signIn()
    if (!user || !identityToken) throw new Error('用户信息获取失败')
    return { user, identityToken }
  },
})
