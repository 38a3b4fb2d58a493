type Sized = { width?: string; height?: string }

const FRAME = { width: 345, height: 250 }
const VIDEO_HEIGHT = 225

/** Returns a length in pixels; NaN for a percentage, "auto" or a missing length. */
const pixels = (length = '') => (length.includes('%') ? NaN : Number.parseFloat(length))

/** Returns the size of an embedded page, scaled down proportionally if it is too wide. */
export function frameBox(attr: Sized) {
  const width = pixels(attr.width) || FRAME.width
  const height = pixels(attr.height) || FRAME.height
  const scale = Math.min(FRAME.width / width, 1)
  return { width: `${Math.round(width * scale)}px`, height: `${Math.round(height * scale)}px` }
}

/** Returns the size of a video, scaled down proportionally if it is wider than the screen. */
export function videoBox(attr: Sized, screenWidth: number) {
  const width = pixels(attr.width)
  const scale = width > screenWidth ? (screenWidth * (345 / 375)) / width : 1
  const percentage = attr.width?.includes('%') ? attr.width : '100%'
  return {
    width: width ? `${Math.round(width * scale)}px` : percentage,
    height: `${Math.round(pixels(attr.height) * scale) || VIDEO_HEIGHT}px`,
  }
}
