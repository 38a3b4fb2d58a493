/**
 * The building blocks of posters. A block knows its height before it is drawn, so a poster is as high as its content.
 * `stack` places blocks below each other, `layers` on top of each other; `vPosterCanvas` draws them. x is relative to
 * the poster's left edge, y to the top of the block.
 */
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
  /** The distance from its top to its bottom edge. */
  height: number
  draw(context: Context): void
}

interface Gradient {
  /** The colours, by their place on the line from 0 to 1. */
  stops: Record<number, string>
  /** By default from the top left corner to the bottom right one. */
  line?: [x0: number, y0: number, x1: number, y1: number]
}

type Fill = string | Gradient

export interface Poster {
  width: number
  /** By default that of the content. */
  height?: number
  /** By default white. */
  background?: Fill
  content: Block
}

/** A block, a gap of that height, or a condition that did not hold. */
type Item = Block | number | false | undefined

interface Place {
  x?: number
  y?: number
}

const gap = (height: number): Block => ({ height, draw() {} })
const blocksOf = (items: Item[]) => items.map((item) => (typeof item === 'object' ? item : gap(item || 0)))

/** Draws a block and restores the canvas state afterwards. */
function drawAt(context: Context, block: Block, y: number) {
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

/** Places blocks on top of each other. The height is that of the highest one. */
export function layers(...items: Item[]): Block {
  const blocks = blocksOf(items)
  return {
    height: Math.max(0, ...blocks.map(({ height }) => height)),
    draw: (context) => blocks.forEach((block) => drawAt(context, block, 0)),
  }
}

export interface TextStyle {
  /** The left edge; with `align` the centre or the right edge. */
  x: number
  /** The maximum line width. */
  width: number
  size: number
  /** The font shrinks to this size before the text is truncated. */
  minSize?: number
  /** The maximum number of lines; 1 by default. */
  lines?: number
  lineHeight?: number
  /** The y of the first baseline; one line height by default. */
  baseline?: number
  color?: string
  bold?: boolean
  align?: 'center' | 'right'
}

let ruler: Context | undefined

/** A text block. It ends at its last baseline; an empty text has no height. */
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

/** Returns the part of a text that fits on one line, without an ellipsis. */
export function firstLine(content: string | undefined, options: TextStyle): Block {
  const [line] = posterMultilineText((ruler ??= initCanvas(1, 1)), content ?? '', options.size, options.width)
  return text(line?.text, options)
}

interface PanelStyle extends Place {
  width: number
  height: number
  /** By default 8. */
  radius?: number
  /** By default white. */
  fill?: Fill
  /** The colour of a soft shadow. */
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
        // Shadows are in physical canvas pixels.
        const unit = context.getTransform().a
        Object.assign(context, { shadowColor: shadow, shadowOffsetX: unit, shadowOffsetY: unit, shadowBlur: 5 * unit })
      }
      posterRoundRect(context, x, y, width, height, radius, typeof fill === 'object' ? blend(context, fill) : fill)
    },
  }
}

/** A filled SVG path without a height. */
export function shape(outline: string, color: string): Block {
  return {
    height: 0,
    draw(context) {
      context.fillStyle = color
      context.fill(new Path2D(outline))
    },
  }
}

/** Loads a picture. Resolves to undefined if it is missing or cannot be loaded. */
export async function loadPicture(src?: string, maxWidth = Infinity): Promise<PosterPicture | undefined> {
  return src ? posterComputedImage(await posterSetImg(src), maxWidth) : undefined
}

interface PictureStyle extends Place {
  width?: number
  height?: number
  radius?: number
  /** Stretches the picture to the box, for backgrounds and frames. */
  stretch?: boolean
}

/** A picture block, at its loaded size or cropped to a box. A missing picture has no height. */
export function picture(loaded: PosterPicture | undefined, box: PictureStyle = {}): Block {
  if (!loaded) return gap(0)
  const { x = 0, y = 0, width = loaded.width, height = (loaded.height * width) / loaded.width, radius = 0 } = box
  const source = box.stretch ? { ...loaded, natural: { width, height } } : loaded
  return { height: y + height, draw: (context) => posterRoundImage(context, source, x, y, width, height, radius) }
}

export function circle(loaded: PosterPicture | undefined, { size, ...place }: Place & { size: number }): Block {
  return picture(loaded, { ...place, width: size, height: size, radius: size / 2 })
}

/** A QR code on white, so that it can be scanned on any background. Shows a text if it has not loaded. */
export function qr(loaded: PosterPicture | undefined, { x = 0, y = 0, size }: Place & { size: number }): Block {
  const square = { x, y, width: size, height: size, radius: 4 }
  if (loaded) return layers(panel(square), picture(loaded, square))
  const notice = { x: x + size / 2, baseline: y + size / 2 + 4, width: size, size: 11, color: '#686D78' }
  return layers(panel({ ...square, fill: '#F5F5F5' }), text('二维码加载失败', { ...notice, align: 'center' }))
}

/** Draws a poster. Resolves to the URL of its JPEG. */
export async function exportPoster({ width, content, height = content.height, background }: Poster): Promise<string> {
  const context = initCanvas(width, Math.ceil(height))
  try {
    layers(panel({ width, height: Math.ceil(height), radius: 0, fill: background }), content).draw(context)
    return await posterCanvasToTempFilePath(context.canvas)
  } finally {
    // Free the memory now, because phones have little for canvases and collect them late.
    context.canvas.width = 0
  }
}
