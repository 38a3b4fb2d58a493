/** Icons from the open icon set, for menus and for the portal's other pictures. */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { type Drawing, place, rect } from './svg'

const require = createRequire(import.meta.url)

function shapesOf(name: string, style: 'outline' | 'filled'): string | undefined {
  if (!/^[a-z0-9-]+$/.test(name)) return undefined
  try {
    const file = readFileSync(require.resolve(`@tabler/icons/${style}/${name}.svg`), 'utf8')
    return /<svg[^>]*>(.*)<\/svg>/s.exec(file)?.[1]?.trim()
  } catch {
    return undefined
  }
}

/**
 * Returns an icon for use inside a drawing, or an empty string for an unknown name. If the icon has no filled version,
 * it is drawn in outline.
 */
export function glyph(name: string, x: number, y: number, size: number, colour: string, filled = false): string {
  const solid = filled ? shapesOf(name, 'filled') : undefined
  const shapes = solid ?? shapesOf(name, 'outline')
  if (!shapes) return ''
  const paint = solid
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round"`
  return place(x, y, size / 24, `<g color="${colour}" ${paint}>${shapes}</g>`)
}

/** An icon as a picture: `?color=dd2222`, `&tile=1` for a tinted background, `&filled=1`. */
export function icon(name: string, query: URLSearchParams): Drawing | undefined {
  const colour = `#${/^[0-9a-f]{6}/i.exec(query.get('color') ?? '')?.[0] ?? '101d37'}`
  const tile = query.get('tile') === '1'
  const inset = tile ? 10 : 0
  const shapes = glyph(name, inset, inset, 48 - 2 * inset, colour, query.get('filled') === '1')
  if (!shapes) return undefined
  return { width: 48, height: 48, fit: 'contain', body: (tile ? rect(0, 0, 48, 48, `${colour}1a`, 17) : '') + shapes }
}
