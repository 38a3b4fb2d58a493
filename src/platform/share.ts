import { kit } from './kit'
import { service } from './service'

export type ShareProvider = 'weixin' | 'qq' | 'sinaweibo'

/** A link to a web page, with the texts that the target app shows. */
export interface ShareCard {
  provider: ShareProvider
  /** For WeChat: "WXSceneSession" is a friend, "WXSceneTimeline" the moments. Empty for other apps. */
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
  /** Opens a WeChat mini program. Needs the provider "weixin". */
  launchMiniProgram: async (id: string) => shareKit.required().launchMiniProgram({ id }),
})
