/** The basic shapes of all pictures, as SVG text. */

export interface Drawing {
  width: number
  height: number
  body: string
  /** `contain` for pictures that must not be cropped, such as floor plans; `stretch` for plain backgrounds. */
  fit?: 'cover' | 'contain' | 'stretch'
}

const FONT = `font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif"`

const round = (value: number) => Math.round(value * 10) / 10

const escapeXml = (value: string) =>
  value.replace(/\p{Cc}/gu, ' ').replace(/[<>&"']/g, (character) => `&#${character.charCodeAt(0)};`)

export const rect = (x: number, y: number, w: number, h: number, fill: string, radius = 0) =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(w)}" height="${round(h)}"${radius ? ` rx="${radius}"` : ''} fill="${fill}"/>`

export const circle = (x: number, y: number, r: number, fill: string) =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="${fill}"/>`

export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string) =>
  `<ellipse cx="${round(x)}" cy="${round(y)}" rx="${rx}" ry="${ry}" fill="${fill}"/>`

export const path = (d: string, fill: string) => (d ? `<path d="${d}" fill="${fill}"/>` : '')

export const line = (d: string, stroke: string, width = 2, extra = '') =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${extra}/>`

export const text = (x: number, y: number, size: number, fill: string, words: string, extra = 'text-anchor="middle"') =>
  `<text x="${round(x)}" y="${round(y)}" font-size="${round(size)}" fill="${fill}" ${FONT} ${extra}>${escapeXml(words)}</text>`

export const BOLD = 'text-anchor="middle" font-weight="700"'

export const place = (x: number, y: number, scale: number, body: string) =>
  `<g transform="translate(${round(x)} ${round(y)}) scale(${scale})">${body}</g>`

/** Returns a rectangle as path data. A hundred windows of one colour are then a single element. */
export const box = (x: number, y: number, w: number, h: number) =>
  `M${round(x)} ${round(y)}h${round(w)}v${round(h)}h${-round(w)}z`

/** Returns a circle as path data. */
export const dot = (x: number, y: number, r: number) =>
  `M${round(x - r)} ${round(y)}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`

/** A background with a gradient, downwards or to the right. Only one per picture, because its id is fixed. */
export const wash = (w: number, h: number, from: string, to: string, across = false, radius = 0) =>
  `<linearGradient id="wash" x2="${across ? 1 : 0}" y2="${across ? 0 : 1}"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>` +
  rect(0, 0, w, h, 'url(#wash)', radius)

export const repeat = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

const ASPECT = { cover: 'xMidYMid slice', contain: 'xMidYMid meet', stretch: 'none' }

/** Returns the SVG file. If only one side is given, the other keeps the aspect ratio. */
export function toSvg({ width, height, body, fit = 'cover' }: Drawing, w?: number, h?: number): string {
  const shownWidth = w ?? (h ? (h * width) / height : Math.max(width * 2, 144))
  const shownHeight = h ?? (shownWidth * height) / width
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(shownWidth)}" height="${Math.round(shownHeight)}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="${ASPECT[fit]}">${body}</svg>`
}
