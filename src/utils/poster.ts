/** The building blocks of posters. `stack` and `layers` combine them. */
import {
  initCanvas,
  posterCanvasToTempFilePath,
  posterComputedImage,
  posterMultilineText,
  posterRoundImage,
  posterRoundRect,
  posterSetImg,
  setMultilineText,
  type PosterPicture,
} from './canvas'

export type { PosterPicture }

type Context = CanvasRenderingContext2D

export interface Block {
  /** How much of the poster's height this block needs. The next block starts below it. */
  height: number
  draw(context: Context): void
}

interface Gradient {
  /** The colours, by their position on the gradient line: 0 is its start, 1 is its end. */
  stops: Record<number, string>
  /** The gradient line. By default it runs from the top left corner to the bottom right corner. */
  line?: [x0: number, y0: number, x1: number, y1: number]
}

type Fill = string | Gradient

export interface Poster {
  width: number
  /** The height of the poster; by default the height of its content. */
  height?: number
  /** The background of the poster; white by default. */
  background?: Fill
  content: Block
}

/**
 * A part of a `stack` or of `layers`. A number is an empty space with this height. False and undefined are ignored, so
 * that callers can write `hasTitle && text(…)`.
 */
type Item = Block | number | false | undefined

/** The position of a picture or a rectangle in its block. */
interface Place {
  x?: number
  /** The empty space above the picture or the rectangle. The block's `height` includes this space. */
  y?: number
}

const gap = (height: number): Block => ({ height, draw() {} })
const blocksOf = (items: Item[]) => items.map((item) => (typeof item === 'object' ? item : gap(item || 0)))

function drawAt(context: Context, block: Block, y: number) {
  // Restore the context afterwards, so that the block's shadow or text alignment does not apply to the next block.
  context.save()
  context.translate(0, y)
  block.draw(context)
  context.restore()
}

/** Places blocks below each other. */
export function stack(...items: Item[]): Block {
  const blocks = blocksOf(items)
  return {
    height: blocks.reduce((sum, { height }) => sum + height, 0),
    draw(context) {
      let y = 0
      for (const block of blocks) {
        drawAt(context, block, y)
        y += block.height
      }
    },
  }
}

/** Starts all blocks at the same height, so that they can overlap. Later blocks cover earlier ones. */
export function layers(...items: Item[]): Block {
  const blocks = blocksOf(items)
  return {
    height: Math.max(0, ...blocks.map(({ height }) => height)),
    draw: (context) => blocks.forEach((block) => drawAt(context, block, 0)),
  }
}

export interface TextStyle {
  /** The x coordinate of the text's left edge. With `align`, it is the centre or the right edge. */
  x: number
  /** The maximum width of a line of text. */
  width: number
  size: number
  /** The font size to which a long text is reduced before it is truncated. */
  minSize?: number
  /** The maximum number of lines on which the text is shown; 1 by default. */
  lines?: number
  lineHeight?: number
  /** The y coordinate of the baseline of the text's first line. The default is one line height. */
  baseline?: number
  color?: string
  bold?: boolean
  align?: 'center' | 'right'
}

let ruler: Context | undefined

/** Creates a block with a text. The block ends at the baseline of the last line. An empty text has no height. */
export function text(content: string | number | undefined, options: TextStyle): Block {
  const { x, width, size, minSize = size, lines: maxLines = 1, color = '#333333', bold, align } = options
  const { lineHeight = Math.round(size * 1.4), baseline = lineHeight } = options
  const style = bold ? 'bold' : 'normal'
  const wrap = (fontSize: number, most: number) =>
    posterMultilineText((ruler ??= initCanvas(1, 1)), String(content ?? ''), fontSize, width, most, style)

  let fontSize = size
  while (fontSize > minSize && wrap(fontSize, maxLines + 1).length > maxLines) fontSize--
  const lines = wrap(fontSize, maxLines)
  const top = baseline - lineHeight
  return {
    height: lines.length && top + lines.length * lineHeight,
    draw(context) {
      context.textAlign = align ?? 'left'
      setMultilineText(context, { text: lines, fontSize, color, height: top, lineHeight, style, width: x })
    },
  }
}

/** Creates a block with the part of a text that fits on one line, without "..." at its end. */
export function firstLine(content: string | undefined, options: TextStyle): Block {
  const [line] = posterMultilineText((ruler ??= initCanvas(1, 1)), content ?? '', options.size, options.width)
  return text(line?.text, options)
}

interface PanelStyle extends Place {
  width: number
  height: number
  /** The radius of the rectangle's corners; 8 by default. */
  radius?: number
  /** The colour or the gradient of the rectangle; white by default. */
  fill?: Fill
  /** The colour of the rectangle's soft shadow. By default there is no shadow. */
  shadow?: string
}

export function panel({ x = 0, y = 0, width, height, radius, fill, shadow }: PanelStyle): Block {
  function blend(context: Context, { stops, line = [x, y, x + width, y + height] }: Gradient) {
    const gradient = context.createLinearGradient(...line)
    for (const [place, color] of Object.entries(stops)) gradient.addColorStop(Number(place), color)
    return gradient
  }
  return {
    height: y + height,
    draw(context) {
      if (shadow) {
        // Multiply by the canvas scale, because the canvas measures shadows in physical pixels, not in poster pixels.
        const unit = context.getTransform().a
        Object.assign(context, { shadowColor: shadow, shadowOffsetX: unit, shadowOffsetY: unit, shadowBlur: 5 * unit })
      }
      posterRoundRect(context, x, y, width, height, radius, typeof fill === 'object' ? blend(context, fill) : fill)
    },
  }
}

/** Creates a background from an SVG path. Use it in `layers`, with other blocks in front of it. */
export function shape(outline: string, color: string): Block {
  return {
    // The background needs no space of its own, because it lies behind the other blocks.
    height: 0,
    draw(context) {
      context.fillStyle = color
      context.fill(new Path2D(outline))
    },
  }
}

/** Loads a picture. Resolves to undefined if there is no `src`, or if the picture cannot be loaded. */
export async function loadPicture(src?: string, maxWidth = Infinity): Promise<PosterPicture | undefined> {
  return src ? posterComputedImage(await posterSetImg(src), maxWidth) : undefined
}

interface PictureStyle extends Place {
  width?: number
  height?: number
  radius?: number
  /** Stretches the picture to the given width and height instead of cropping it, for backgrounds and frames. */
  stretch?: boolean
}

/** Creates a block with a picture, by default in the picture's own size. A missing picture has no height. */
export function picture(loaded: PosterPicture | undefined, box: PictureStyle = {}): Block {
  if (!loaded) return gap(0)
  const { x = 0, y = 0, width = loaded.width, height = (loaded.height * width) / loaded.width, radius = 0 } = box
  const source = box.stretch ? { ...loaded, natural: { width, height } } : loaded
  return { height: y + height, draw: (context) => posterRoundImage(context, source, x, y, width, height, radius) }
}

export function circle(loaded: PosterPicture | undefined, { size, ...place }: Place & { size: number }): Block {
  return picture(loaded, { ...place, width: size, height: size, radius: size / 2 })
}

/** Creates a block with a QR code on a white square, so that the code can be scanned on any background. */
export function qr(loaded: PosterPicture | undefined, { x = 0, y = 0, size }: Place & { size: number }): Block {
  const square = { x, y, width: size, height: size, radius: 4 }
  if (loaded) return layers(panel(square), picture(loaded, square))
  const notice = { x: x + size / 2, baseline: y + size / 2 + 4, width: size, size: 11, color: '#686D78' }
  return layers(panel({ ...square, fill: '#F5F5F5' }), text('二维码加载失败', { ...notice, align: 'center' }))
}

/** Draws a poster and exports it as a JPEG. Resolves to the object URL of the file. */
export async function exportPoster({ width, content, height = content.height, background }: Poster): Promise<string> {
  const context = initCanvas(width, Math.ceil(height))
  try {
    layers(panel({ width, height: Math.ceil(height), radius: 0, fill: background }), content).draw(context)
    return await posterCanvasToTempFilePath(context.canvas)
  } finally {
    // Free the canvas memory now, because phones have little of it, and the browser would free it much later.
    context.canvas.width = 0
  }
}
