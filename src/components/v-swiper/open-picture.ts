/** Where a tap on a picture leads. */
import { previewImage, type Page } from '@/runtime'
import { pushUrl } from '@/utils'
import { safeAddress } from '@/utils/html'
import type { MediaItem } from './slides'

/** The pages that have albums, with the kind of their record. */
const ALBUMS: Record<string, string | undefined> = { saleXiaoquDetail: 'community', housesDetail: 'houses' }

export function previewPictures(pictures: readonly MediaItem[], index: number) {
  const urls = pictures.map(({ thumb, href, image_url }) => safeAddress(thumb || href || image_url, 'picture'))
  previewImage(urls, index)
}

/** A picture's own link, else its place in the page's album. */
export function openPictureTarget(picture: MediaItem, { route, query }: Page) {
  const { url, type, object_id } = picture
  if ((url && url !== '/') || !type || !object_id) return pushUrl(picture)
  const object_type = ALBUMS[route.name]
  if (!object_type || !query.id) return
  pushUrl({ id: query.id, ...picture }, 'housesPhotoDetail', { object_type, type, photoid: object_id, id: query.id })
}
