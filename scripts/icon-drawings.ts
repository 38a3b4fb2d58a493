/*
 * Turns the artwork descriptions in `icons` into SVG strings and serves them as virtual modules.
 * `draw` chooses the layout by kind and gets its parts from `glyph` and `word`. The plugin's
 * `resolveId` and `load` work as a pair: the first marks an id and the second strips the mark to
 * find the names to draw.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import type { Plugin } from 'vite'
import { type Artwork, firstIcons, icons, type IconName } from '../src/icons.ts'

const require = createRequire(import.meta.url)

const svg = (width: number, height: number, body: string) => `<svg viewBox="0 0 ${width} ${height}">${body}</svg>`

/** Returns the SVG markup of a glyph, 24 × 24 units. */
function glyph(name: string, color?: string) {
  const filled = name.startsWith('filled/')
  const file = readFileSync(require.resolve(`@tabler/icons/${filled ? name : `outline/${name}`}.svg`), 'utf8')
  // Only the paths are kept, without those that begin with `stroke="none"`. The attributes of the
  // file's root element are lost, so the group below has to set the paint.
  const paths = file.match(/<path (?!stroke="none")[^>]+>/g)?.join('') ?? ''
  const paint = filled
    ? 'fill="currentColor"'
    : 'fill="none" stroke="currentColor" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"'
  // `currentColor` takes the group's `color`, or without one the text colour around the icon.
  return `<g ${color ? `color="${color}" ` : ''}${paint}>${paths}</g>`
}

/**
 * `y` is the middle of the text. The baseline lies 0.36 of the size lower, for example 5.4 units
 * at size 15.
 */
const word = (text: string, x: number, y: number, size: number, color: string) =>
  `<text x="${x}" y="${y + size * 0.36}" font-size="${size}" fill="${color}" font-weight="600" text-anchor="middle" ` +
  `font-family="PingFang SC,Noto Sans CJK SC,sans-serif">${text}</text>`

function draw(art: Artwork): string {
  if (typeof art === 'string') return svg(24, 24, glyph(art))
  switch (art.kind) {
    case 'glyph':
      return svg(24, 24, glyph(art.glyph, art.color))
    case 'tile': {
      // A round tile has side 42 and radius 21, which makes a circle; others have side 30 and
      // radius 6.
      const margin = art.round ? 9 : 3
      const side = 24 + 2 * margin
      const ground = `<rect width="${side}" height="${side}" rx="${art.round ? side / 2 : 6}" fill="${art.ground}"/>`
      return svg(
        side,
        side,
        `${ground}<g transform="translate(${margin} ${margin})">${glyph(art.glyph, art.color)}</g>`,
      )
    }
    case 'label': {
      const { width, height } = art
      const ground = `<rect width="${width}" height="${height}" rx="7" fill="${art.color}"/>`
      return svg(width, height, ground + word(art.text, width / 2, height / 2, height * 0.66, '#fff'))
    }
    case 'corner': {
      const text = word(art.text, 0, 0, art.text.length > 2 ? 11 : 15, '#fff')
      // The band lies between x + y = 30 and x + y = 60, so its middle is at 22.5 on both axes.
      return svg(
        60,
        60,
        `<path d="M30 0h30L0 60V30z" fill="${art.color}"/><g transform="translate(22.5 22.5) rotate(-45)">${text}</g>`,
      )
    }
    case 'stamp': {
      const rings =
        `<g fill="none" stroke="${art.color}"><circle cx="40" cy="40" r="37.5" stroke-width="2.5"/>` +
        '<circle cx="40" cy="40" r="33"/><path d="M22 24.5h36M22 55.5h36" stroke-dasharray="2 3"/></g>'
      // Longer texts shrink to fit between the rings: two characters get the cap of 22, four get
      // 14.5.
      const text = word(art.text, 40, 40, Math.min(22, 58 / art.text.length), art.color)
      return svg(80, 80, `<g transform="rotate(-18 40 40)">${rings}${text}</g>`)
    }
  }
}

/** Provides the app's icons as virtual modules: all of them, and the few that are part of the first script. */
export function iconDrawings(): Plugin {
  const modules: Partial<Record<string, readonly string[]>> = {
    'virtual:icons': Object.keys(icons),
    'virtual:first-icons': firstIcons,
  }
  return {
    name: 'icon-drawings',
    // The leading null character is Rollup's convention for virtual modules and keeps other
    // plugins from treating the id as a file.
    resolveId: (id) => (modules[id] ? `\0${id}` : undefined),
    load(id) {
      // For ids of other modules this finds no names, so `load` returns undefined and leaves them
      // to others.
      const names = modules[id.slice(1)]
      const drawings = names?.map((name) => [name, draw(icons[name as IconName])])
      return drawings && `export default ${JSON.stringify(Object.fromEntries(drawings))}`
    },
    generateBundle() {
      const license = join(dirname(require.resolve('@tabler/icons/package.json')), 'LICENSE')
      this.emitFile({ type: 'asset', fileName: 'licenses/icons.txt', source: readFileSync(license, 'utf8') })
    },
  }
}
