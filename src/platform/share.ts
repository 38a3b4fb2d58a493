import { kit } from './kit'
import { service } from './service'

export type ShareProvider = 'weixin' | 'qq' | 'sinaweibo'

/** A link to share, with the texts and the picture that the other app shows for the link. */
export interface ShareCard {
  provider: ShareProvider
  /** Only for WeChat: "WXSceneSession" shares in a chat, "WXSceneTimeline" in the user's posts. */
  scene: string
  link: string
  title: string
  summary: string
  picture: string
}

interface ShareKit {
  providers(): Promise<{ providers: ShareProvider[] }>
  send(card: ShareCard): Promise<void>
  launchMiniProgram(program: { id: string }): Promise<void>
}

const shareKit = kit<ShareKit>('TenvaraShare', '分享')

export const share = service('share', {
  providers: async (): Promise<ShareProvider[]> => (await shareKit.ifInstalled()?.providers())?.providers ?? [],
  send: async (card: ShareCard) => shareKit.required().send(card),
  /** Opens a mini program, an app that runs inside WeChat. Only works if `providers` contains "weixin" (WeChat). */
  launchMiniProgram: async (id: string) => shareKit.required().launchMiniProgram({ id }),
})
