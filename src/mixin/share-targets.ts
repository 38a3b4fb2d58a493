import type { IconName } from '@/icons'
import { media } from '@/platform/media'
import { share, type ShareProvider } from '@/platform/share'
import { showToast } from '@/runtime'
import { safeAddress } from '@/utils/html'
import type { ShareData } from './share'

export type ShareResult = 'success' | 'fail'

export interface ShareTarget {
  icon: IconName
  text: string
  provider: ShareProvider
  scene: string
}

const TARGETS: ShareTarget[] = [
  { icon: 'iconweixin', text: '微信好友', provider: 'weixin', scene: 'WXSceneSession' },
  { icon: 'iconpengyouquan', text: '朋友圈', provider: 'weixin', scene: 'WXSceneTimeline' },
  { icon: 'iconQQ', text: 'QQ好友', provider: 'qq', scene: '' },
  { icon: 'iconweibo', text: '微博', provider: 'sinaweibo', scene: '' },
]

/** Resolves to the apps on this phone with which the user can share a link. */
export async function shareTargets(): Promise<ShareTarget[]> {
  const providers = await share.providers()
  return TARGETS.filter(({ provider }) => providers.includes(provider))
}

/** Shares a link through another app. Resolves to undefined if the link's picture could not be loaded. */
export async function shareTo(
  { provider, scene }: ShareTarget,
  link: string,
  { title, desc, thumb }: ShareData,
): Promise<ShareResult | undefined> {
  let picture = safeAddress(thumb, 'picture')
  // For Weibo, the app must load the picture before it shares the link.
  if (provider === 'sinaweibo' && picture) {
    const info = await media.imageInfo(picture)
    if (info.path === undefined) return void showToast(info.errMsg)
    picture = info.path
  }
  return share.send({ provider, scene, link, title: title ?? '', summary: desc ?? '', picture }).then(
    () => 'success',
    () => 'fail',
  )
}
