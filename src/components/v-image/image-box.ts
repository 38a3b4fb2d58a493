import type { PictureBox } from '@/utils'

export type ImageMode = 'aspectFit' | 'aspectFill' | 'scaleToFill' | 'widthFix' | 'heightFix' | ''

export const DEFAULT_BOX: PictureBox = { width: 124, height: 96 }

/** The width of a page without its side padding, in design pixels. */
const CONTENT_WIDTH = 345

/** Returns a box with the picture's proportions. One side is given or, if it is 0, that of the picture. */
export function fitBox(
  given: PictureBox,
  picture: PictureBox,
  mode: ImageMode,
  maxWidth?: boolean | number,
): PictureBox {
  if (mode === 'heightFix') {
    const height = given.height || picture.height
    return { width: Math.trunc((height * picture.width) / picture.height), height }
  }
  const width = given.width || Math.min(picture.width, maxWidth === true ? CONTENT_WIDTH : maxWidth || Infinity)
  return { width, height: Math.trunc((width * picture.height) / picture.width) }
}
