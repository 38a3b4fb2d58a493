/** Opens live streams, panoramas and external videos from a gallery or an album. */
import { showFailure } from '@/api'
import type { AlbumItemRecord } from '@/api/records/album'
import { share } from '@/platform/share'
import { router, showModal, showToast, type Page } from '@/runtime'
import { useGlobalStore } from '@/store'
import { safeAddress } from './html'
import { webPage } from './navigation'

/** Returns the first URL in the embed code of an external video player. */
export const embeddedAddress = (code = '') => /https?:\/\/[^\s"'()|]+/.exec(code)?.[0].replaceAll('&amp;', '&')

export async function openLive() {
  const appid = useGlobalStore().getGlobalControl['xcx_weixin.weixin_appid']
  if (!appid) return showToast('请先配置小程序appid')
  const providers = await share.providers().catch((): string[] => [])
  if (!providers.includes('weixin')) return showModal({ content: '当前环境不支持微信操作!', showCancel: false })
  await share.launchMiniProgram(String(appid)).catch(showFailure)
}

/** Opens a panorama. Without `isByPortal`, a phone first asks the user, because a broker may have typed the URL. */
export function openPanorama(
  pano: Partial<AlbumItemRecord>,
  { query }: Page,
  { type, isByPortal }: { type?: string; isByPortal: boolean },
) {
  const url = safeAddress(pano.url)
  if (!url) return
  void router.push({
    name: 'housesPanoDetail',
    query: { url, id: query.id, type: type || undefined },
    given: { values: { title: pano.name || '全景vr', isByPortal } },
  })
}

export function openEmbeddedVideo({ code, title }: Partial<AlbumItemRecord>) {
  const url = embeddedAddress(code)
  if (url) void router.push(webPage(url, title || '视频'))
}
