import { kit } from './kit'
import { service } from './service'

export type OauthProvider = 'weixin' | 'apple'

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
  providers(): Promise<{ providers: OauthProvider[] }>
  wechatLogin(): Promise<void>
  wechatUserInfo(): Promise<WechatUser>
  appleLogin(): Promise<AppleIdentity>
}

const oauthKit = kit<OauthKit>('TenvaraOauth', '第三方登录')

/** Signing in with another maker's account. A sign-in that the user cancels rejects. */
export const oauth = service('oauth', {
  providers: async (): Promise<OauthProvider[]> => (await oauthKit.ifInstalled()?.providers())?.providers ?? [],
  wechatLogin: async () => oauthKit.required().wechatLogin(),
  /** The user who agreed in `wechatLogin`. */
  wechatUserInfo: async () => oauthKit.required().wechatUserInfo(),
  appleLogin: async () => oauthKit.required().appleLogin(),
})
