import type { Picture } from '@/api/records/parts'
import { afterFrame } from '@/runtime'
import { safeAddress } from './html'
import { imageSrc } from './picture'

/** A gallery's box in design pixels, unless its page asks for another. */
export const GALLERY = { width: 375, height: 250 }

let ahead: HTMLImageElement | undefined

/** For the tap on a card: fetches the picture that the page's gallery opens with, while its record is on the way. */
export function preloadGallery(pictures?: readonly Picture[]) {
  const src = safeAddress(pictures?.[0]?.thumb, 'picture')
  if (!src) return
  afterFrame(() => {
    // An element that is kept holds the picture in memory, ready for the gallery's first frame.
    ahead ??= new Image()
    ahead.src = imageSrc(src, GALLERY, true)
  })
}
