type Sized = { width?: string; height?: string }

const FRAME = { width: 345, height: 250 }
const VIDEO_HEIGHT = 225

/** A length in pixels; NaN for a percentage, "auto" and nothing. */
const pixels = (length = '') => (length.includes('%') ? NaN : Number.parseFloat(length))

/** An embedded page keeps its proportions when it is too wide. */
export function frameBox(attr: Sized) {
  const width = pixels(attr.width) || FRAME.width
  const height = pixels(attr.height) || FRAME.height
  const scale = Math.min(FRAME.width / width, 1)
  return { width: `${Math.round(width * scale)}px`, height: `${Math.round(height * scale)}px` }
}

/** So does a video that is wider than the screen. */
export function videoBox(attr: Sized, screenWidth: number) {
  const width = pixels(attr.width)
  const scale = width > screenWidth ? (screenWidth * (345 / 375)) / width : 1
  const percentage = attr.width?.includes('%') ? attr.width : '100%'
  return {
    width: width ? `${Math.round(width * scale)}px` : percentage,
    height: `${Math.round(pixels(attr.height) * scale) || VIDEO_HEIGHT}px`,
  }
}
