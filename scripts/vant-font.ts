import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { normalizePath, type Plugin } from 'vite'

const SOURCES = /src:url\(data:font\/woff2;[^,]*base64,([^)]+)\)[^}]*/

/**
 * Vant carries its icon font inside its stylesheet, with an outside address as the fallback. As a file of the build it
 * is fetched only by a screen that draws one of its glyphs.
 */
export function vantFont(): Plugin {
  let file: string

  return {
    name: 'vant-font',
    apply: 'build',
    enforce: 'pre',
    configResolved({ cacheDir, mode }) {
      file = join(cacheDir, mode, 'vant-icon.woff2')
    },
    transform: {
      filter: { id: /\/vant\/es\/icon\/index\.css$/ },
      handler(css, id) {
        const [sources, font] = SOURCES.exec(css) ?? this.error('Vant no longer embeds its icon font in this way.')
        mkdirSync(dirname(file), { recursive: true })
        writeFileSync(file, font!, 'base64')
        return css.replace(sources, `src:url("${normalizePath(relative(dirname(id), file))}") format("woff2")`)
      },
    },
  }
}
