/**
 * Draws on the canvas of a poster, a picture that users save or send to others. `poster.ts` builds larger blocks from
 * these functions.
 */
import { media, type ImageInfo } from '@/platform/media'
import { showModal, showToast } from '@/runtime'

type Context = CanvasRenderingContext2D

const FONT_FAMILY = `'PingFang SC', 'Noto Sans CJK SC', 'Microsoft YaHei', sans-serif`
const EXPORT_SCALE = 4
/** The largest area of a canvas, in pixels. iOS draws nothing on a larger one. */
const MAX_PIXELS = 4096 * 4096
const ELLIPSIS = '...'

interface TextLine {
  text: string
  width: number
}

/** A loaded picture and the size at which it is drawn. */
export interface PosterPicture {
  src: CanvasImageSource
  width: number
  height: number
  /** The size of the picture file, in pixels. */
  natural: { width: number; height: number }
}

export function initCanvas(width: number, height: number): Context {
  // Use more pixels than the poster's size, so that the poster is sharp.
  const scale = Math.min(EXPORT_SCALE, Math.sqrt(MAX_PIXELS / (width * height)))
  const size = { width: Math.floor(width * scale), height: Math.floor(height * scale) }
  const context = Object.assign(document.createElement('canvas'), size).getContext('2d')
  if (!context) throw new Error('无法创建画布')
  // Let callers draw in the units of `width` and `height`, although the canvas has more pixels.
  context.scale(scale, scale)
  context.imageSmoothingQuality = 'high'
  return context
}

/** Loads a picture for a canvas. Never rejects: if the picture cannot be loaded, the result has no `path`. */
export const posterSetImg = (src: string): Promise<ImageInfo> => media.imageInfo(src)

/** Returns the picture at its own size or scaled down to `maxWidth`; undefined if the picture could not be loaded. */
export function posterComputedImage(info: ImageInfo, maxWidth = 285): PosterPicture | undefined {
  if (info.path === undefined || !info.width) return undefined
  const { element, ...natural } = info
  const width = Math.min(info.width, maxWidth)
  return { src: element, width, height: (info.height * width) / info.width, natural }
}

function setFont(context: Context, fontSize: number, style: string) {
  context.font = `${style} ${fontSize}px ${FONT_FAMILY}`
}

/** Punctuation that must not begin a line. */
const CLOSING = /[，。、；：！？）》」』”’]/

/** Wraps a text into at most `maxLines` lines. If the text is longer, the last line ends in "...". */
export function posterMultilineText(
  context: Context,
  text: string,
  fontSize = 12,
  maxWidth = 100,
  maxLines = 2,
  style = 'normal',
): TextLine[] {
  setFont(context, fontSize, style)
  const rest = Array.from(text.trim().replace(/\s+/g, (space) => (/[\r\n]/.test(space) ? ' ' : space)))
  const head = (count: number) => rest.slice(0, count).join('')
  const fits = (line: string) => context.measureText(line).width <= maxWidth

  /** Returns how many characters of the remaining text fit on a line. */
  function longestFit() {
    // Chinese characters are as wide as the font size. The loops correct the estimate for other characters.
    const estimate = Math.floor(maxWidth / fontSize)
    let count = Math.min(estimate, rest.length)
    while (count > 1 && !fits(head(count))) count--
    while (count < rest.length && fits(head(count + 1))) count++
    return Math.max(count, 1)
  }

  function cut(fitting: number) {
    let count = Math.max(fitting - 2, 0)
    while (count && !fits(head(count) + ELLIPSIS)) count--
    return head(count).trimEnd() + ELLIPSIS
  }

  const lines: string[] = []
  while (rest.length && lines.length < maxLines) {
    let count = longestFit()
    const isCut = lines.length === maxLines - 1 && count < rest.length
    while (!isCut && count > 1 && CLOSING.test(rest[count] ?? '')) count--
    lines.push(isCut ? cut(count) : head(count))
    rest.splice(0, rest[count] === ' ' ? count + 1 : count)
  }
  return lines.map((line) => ({ text: line, width: context.measureText(line).width }))
}

interface MultilineText {
  text: TextLine[]
  fontSize: number
  color: string
  /** The y coordinate of the text's top edge, not a height. The first baseline is one `lineHeight` below. */
  height: number
  lineHeight: number
  style?: string
  /** Not a width, but the x coordinate of the text's left edge (or its centre or right edge, as set by `textAlign`). */
  width?: number
}

export function setMultilineText(context: Context, lines: MultilineText) {
  const { text, fontSize, color, height: top, lineHeight, style = 'normal', width: x = 20 } = lines
  setFont(context, fontSize, style)
  context.fillStyle = color
  text.forEach((line, index) => context.fillText(line.text, x, top + lineHeight * (index + 1)))
}

function traceRoundRect(context: Context, x: number, y: number, width: number, height: number, radius: number) {
  const corner = Math.min(radius, width / 2, height / 2)
  context.beginPath()
  context.moveTo(x + corner, y)
  context.arcTo(x + width, y, x + width, y + height, corner)
  context.arcTo(x + width, y + height, x, y + height, corner)
  context.arcTo(x, y + height, x, y, corner)
  context.arcTo(x, y, x + width, y, corner)
  context.closePath()
}

export function posterRoundRect(
  context: Context,
  x: number,
  y: number,
  width: number,
  height: number,
  radius = 8,
  color: string | CanvasGradient = '#FFFFFF',
) {
  traceRoundRect(context, x, y, width, height, radius)
  context.fillStyle = color
  context.fill()
}

/**
 * Draws a picture into a rounded rectangle, by default a circle. Keeps the aspect ratio and crops what does not fit.
 */
export function posterRoundImage(
  context: Context,
  { src, natural }: PosterPicture,
  x: number,
  y: number,
  width: number,
  height = width,
  radius = width / 2,
) {
  const scale = Math.max(width / natural.width, height / natural.height)
  const [fullWidth, fullHeight] = [natural.width * scale, natural.height * scale]
  context.save()
  traceRoundRect(context, x, y, width, height, radius)
  context.clip()
  context.drawImage(src, x - (fullWidth - width) / 2, y - (fullHeight - height) / 2, fullWidth, fullHeight)
  context.restore()
}

/** Exports a canvas as a JPEG. Resolves to the file's object URL, which the caller has to revoke. */
export async function posterCanvasToTempFilePath(canvas: HTMLCanvasElement): Promise<string> {
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.92))
  if (!file) throw new Error('图片导出失败')
  return URL.createObjectURL(file)
}

export async function posterSaveToAlbum(filePath: string) {
  if (!(await showModal({ title: '保存图片', content: '确定要保存这张图片吗？' }))) return
  try {
    await media.saveToAlbum(filePath)
    showToast('保存成功', { icon: 'success', duration: 1000 })
  } catch {
    await showModal({
      title: '提示',
      content: '保存失败，请查看相册权限是否开启，可点击右上角三个点，选择设置选项里面的添加到相册权限是否开启。',
    })
  }
}
