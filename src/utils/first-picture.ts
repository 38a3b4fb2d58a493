import type { Picture } from '@/api/records/parts'
import { afterFrame } from '@/runtime'
import { safeAddress } from './html'
import { imageSrc } from './picture'

/** The default size of a detail page's picture gallery, in design pixels (1/375 of the app's width). */
export const GALLERY = { width: 375, height: 250 }

let ahead: HTMLImageElement | undefined

/**
 * Preloads the first picture of a record's gallery, while the record itself loads. Call it when the user taps a card.
 */
export function preloadGallery(pictures?: readonly Picture[]) {
  const src = safeAddress(pictures?.[0]?.thumb, 'picture')
  if (!src) return
  afterFrame(() => {
    // Keep the image element, so that the decoded picture stays in memory until the gallery shows it.
    ahead ??= new Image()
    ahead.src = imageSrc(src, GALLERY, true)
  })
}
