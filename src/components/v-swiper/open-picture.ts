/** Handles taps on pictures. */
import { previewImage, type Page } from '@/runtime'
import { ownLocation, pushUrl } from '@/utils'
import { safeAddress } from '@/utils/html'
import type { MediaItem } from './slides'

/** The pages with albums, and the type of their record. */
const ALBUMS: Record<string, string | undefined> = { saleXiaoquDetail: 'community', housesDetail: 'houses' }

export function previewPictures(pictures: readonly MediaItem[], index: number) {
  const urls = pictures.map(({ thumb, href, image_url }) => safeAddress(thumb || href || image_url, 'picture'))
  previewImage(urls, index)
}

/** Opens a picture's own link, else its place in the page's album. Returns whether the picture has either. */
export function openPictureTarget(picture: MediaItem, { route, query: { id } }: Page): boolean {
  const { type, object_id } = picture
  const hasLink = !!ownLocation(picture)
  const object_type = ALBUMS[route.name]
  const hasAlbum = !!(type && object_id && object_type && id)
  if (hasLink || !hasAlbum) pushUrl(picture)
  else pushUrl({ id, ...picture }, 'housesPhotoDetail', { object_type, type, photoid: object_id, id })
  return hasLink || hasAlbum
}
