import type { Picture } from '@/api/records/parts'
import { afterFrame } from '@/runtime'
import { safeAddress } from './html'
import { imageSrc } from './picture'

/** The default size of a gallery, in design pixels. */
export const GALLERY = { width: 375, height: 250 }

let ahead: HTMLImageElement | undefined

/** Preloads the first picture of a page's gallery when its card is tapped, while the record is loading. */
export function preloadGallery(pictures?: readonly Picture[]) {
  const src = safeAddress(pictures?.[0]?.thumb, 'picture')
  if (!src) return
  afterFrame(() => {
    // Keep the element, so that the decoded picture stays in memory for the gallery's first frame.
    ahead ??= new Image()
    ahead.src = imageSrc(src, GALLERY, true)
  })
}
