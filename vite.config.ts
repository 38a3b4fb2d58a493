import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import pxToRem from 'postcss-pxtorem'
import components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { earlySettings } from './scripts/early-settings.ts'
import { everyView } from './scripts/every-view.ts'
import { iconDrawings } from './scripts/icon-drawings.ts'
import { vantFont } from './scripts/vant-font.ts'

/** Puts the demo portal on the development server's port. An edit in `portal/` holds from the next request on. */
const demoPortal: Plugin = {
  name: 'demo-portal',
  apply: (_config, { command, mode }) => command === 'serve' && mode !== 'test',
  configureServer(server) {
    let code: Record<string, unknown> | undefined
    let answer: ReturnType<typeof import('./portal/server').portalMiddleware>
    server.middlewares.use(async (request, response, next) => {
      try {
        const loaded = (await server.ssrLoadModule('/portal/server.ts')) as typeof import('./portal/server')
        // The portal keeps what was posted until its code changes.
        if (loaded !== code) answer = loaded.portalMiddleware()
        code = loaded
        answer(request, response, next)
      } catch (error) {
        next(error)
      }
    })
  },
}

const fromRoot = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig(({ mode }) => ({
  plugins: [
    demoPortal,
    vue(),
    earlySettings(),
    everyView(),
    iconDrawings(),
    vantFont(),
    components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
  ],
  resolve: {
    alias: { '@': fromRoot('src'), ...(mode === 'bench' && { '/src/main.ts': fromRoot('tests/bench/main.ts') }) },
  },
  cacheDir: 'dist/.vite',
  // The resolver adds Vant's imports after the dev server has looked for libraries; bundling them late would reload the app.
  optimizeDeps: { exclude: ['vant'] },
  css: {
    // Styles are written in design pixels of a 375-pixel screen; the app is 10rem wide. Hairlines stay one pixel.
    postcss: {
      plugins: [pxToRem({ rootValue: 37.5, propList: ['*'], minPixelValue: 1.1, selectorBlackList: [/^html$/] })],
    },
  },
  // Every component is written with `setup`.
  define: { __VUE_OPTIONS_API__: false },
  build: {
    outDir: `dist/${mode}`,
    // Beside what `public/licenses` has. Android leaves out a folder that starts with a dot, as Vite's default does.
    license: { fileName: 'licenses/libraries.md' },
    // `public/outdated.js` and the phone projects name the same versions.
    target: ['chrome111', 'safari16.4'],
    // On a phone all files are there already.
    modulePreload: { polyfill: false },
    rolldownOptions: {
      // These only declare things, so of all that their index files name, only what is used comes with the app.
      treeshake: { moduleSideEffects: [{ test: /\/src\/(mixin|utils|store)\/[^/]+\.ts$/, sideEffects: false }] },
      // What is fetched on demand in one place may well have come with the kit.
      checks: { ineffectiveDynamicImport: false },
      output: {
        codeSplitting: {
          groups: [
            { name: 'app', tags: ['$initial'] },
            // What many pages share is one file, not a hundred small ones.
            { name: 'kit', minShareCount: 4 },
          ],
        },
      },
    },
  },
}))
