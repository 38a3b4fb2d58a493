/** Where a tap on a slide leads. */
import { showFailure } from '@/api'
import { share } from '@/platform/share'
import { previewImage, router, showModal, showToast, type Page } from '@/runtime'
import { useGlobalStore } from '@/store'
import { pushUrl } from '@/utils'
import { safeAddress } from '@/utils/html'
import { embeddedAddress, type MediaItem } from './slides'

/** The pages that have albums, with the kind of their record. */
const ALBUMS: Record<string, string | undefined> = { saleXiaoquDetail: 'community', housesDetail: 'houses' }

/**
 * Launches the mini program through the share service, after two checks that each end the call
 * with a message of their own: an app id must be configured, and WeChat must be among the
 * providers.
 */
export async function openLive() {
  const appid = useGlobalStore().getGlobalControl['xcx_weixin.weixin_appid']
  if (!appid) return showToast('请先配置小程序appid')
  // A failed lookup counts as an empty list, so it ends in the modal below instead of rejecting.
  const providers = await share.providers().catch((): string[] => [])
  if (!providers.includes('weixin')) return showModal({ content: '当前环境不支持微信操作!', showCancel: false })
  await share.launchMiniProgram(String(appid)).catch(showFailure)
}

/**
 * Without a usable address nothing opens. The id passed on is that of the current page, not of the
 * panorama.
 */
export function openPanorama(pano: MediaItem, { query }: Page, type?: string) {
  const url = safeAddress(pano.url)
  if (!url) return
  void router.push({
    name: 'housesPanoDetail',
    query: { url, title: pano.name || '全景vr', id: query.id, type: type || undefined },
  })
}

/**
 * Opens the page that embeddedAddress finds in the embed code; without one, the tap does nothing.
 */
export function openEmbeddedVideo({ code, title }: MediaItem) {
  const url = embeddedAddress(code)
  if (url) void router.push({ name: 'webviewWebview', query: { url, title: title || '视频' } })
}

export function previewPictures(pictures: readonly MediaItem[], index: number) {
  // Maps every picture without filtering, so that index still points at the same one.
  const urls = pictures.map(({ thumb, href, image_url }) => safeAddress(thumb || href || image_url, 'picture'))
  previewImage(urls, index)
}

/** A picture's own link, else its place in the page's album. */
export function openPictureTarget(picture: MediaItem, { route, query }: Page) {
  const { url, type, object_id } = picture
  // A link of "/" counts as none. Pictures without album data go to pushUrl as well.
  if ((url && url !== '/') || !type || !object_id) return pushUrl(picture)
  const object_type = ALBUMS[route.name]
  if (!object_type || !query.id) return
  // The spread comes second, so a picture's own id would replace the page's in the first argument;
  // the last argument keeps the page's.
  pushUrl({ id: query.id, ...picture }, 'housesPhotoDetail', { object_type, type, photoid: object_id, id: query.id })
}
