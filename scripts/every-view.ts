import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { tsImport } from 'tsx/esm/api'
import type { Plugin } from 'vite'

/** Fails the build if a route has no view, because views are found by path, which the compiler cannot check. */
export const everyView = (): Plugin => ({
  name: 'every-view',
  apply: 'build',
  async configResolved({ root }) {
    const routes: typeof import('../src/router/routes') = await tsImport('../src/router/routes.ts', import.meta.url)
    const files = Object.values(routes.routeTable).map(({ view }) => `src/views${view}.vue`)
    const missing = files.filter((file) => !existsSync(join(root, file)))
    if (missing.length) throw new Error(`A route has no view: ${missing.join(', ')}`)
  },
})
