import { mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import { normalizePath, type Plugin } from 'vite'

const SOURCES = /src:url\(data:font\/woff2;[^,]*base64,([^)]+)\)[^}]*/

/**
 * Moves Vant's icon font from its stylesheet to a file of the build, so that it is only loaded by pages that use it.
 * Also removes the external URL that Vant has as a fallback.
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
