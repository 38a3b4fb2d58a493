import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import pxToRem from 'postcss-pxtorem'
import components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { earlySettings } from './scripts/early-settings.ts'
import { everyView } from './scripts/every-view.ts'
import { iconDrawings } from './scripts/icon-drawings.ts'
import { olderStyles } from './scripts/older-styles.ts'
import { vantFont } from './scripts/vant-font.ts'

/** Serves the demo portal on the port of the development server. Each request uses the latest code in `portal/`. */
const demoPortal: Plugin = {
  name: 'demo-portal',
  apply: (_config, { command, mode }) => command === 'serve' && mode !== 'test',
  configureServer(server) {
    let code: Record<string, unknown> | undefined
    let answer: ReturnType<typeof import('./portal/server').portalMiddleware>
    server.middlewares.use(async (request, response, next) => {
      try {
        const loaded = (await server.ssrLoadModule('/portal/server.ts')) as typeof import('./portal/server')
        // Keep the portal with all posted data until its code changes.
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
  // Do not pre-bundle Vant. Its imports are only added when a component is compiled, so the development server would
  // find them late, bundle them and reload the app.
  optimizeDeps: { exclude: ['vant'] },
  css: {
    // Convert px to rem, so that the layout scales with the screen. The styles are written for a screen of 375px, which
    // is 10rem wide. Lines of 1px are not converted.
    postcss: {
      plugins: [
        pxToRem({ rootValue: 37.5, propList: ['*'], minPixelValue: 1.1, selectorBlackList: [/^html$/] }),
        olderStyles,
      ],
    },
  },
  // Leave out Vue's Options API, because all components use `setup`.
  define: { __VUE_OPTIONS_API__: false },
  build: {
    outDir: `dist/${mode}`,
    // Put the file next to those from `public/licenses`. Vite's default folder starts with a dot, and Android leaves
    // such folders out of the app.
    license: { fileName: 'licenses/libraries.md' },
    // When you change these versions, also change them in `public/outdated.js`, `capacitor.config.ts` and
    // `scripts/phone/ios.ts`.
    cssTarget: ['chrome88', 'safari16.4'],
    // The app runs in Chrome 88, too. But for versions below 91 the build would rewrite every `?.`, because of a rare
    // fault in them, and the first screen would need 11 KB more.
    target: ['chrome91', 'safari16.4'],
    // Not needed, because on a phone all files are local.
    modulePreload: { polyfill: false },
    // In kilobytes. The chat service's library is larger than the default of 500.
    chunkSizeWarningLimit: 1500,
    rolldownOptions: {
      // The files in these folders have no side effects. So the build can leave out modules that an index file exports
      // but nobody uses.
      treeshake: { moduleSideEffects: [{ test: /\/src\/(mixin|utils|store)\/[^/]+\.ts$/, sideEffects: false }] },
      checks: {
        // Do not warn if a module is loaded on demand in one place, but is already part of the chunk `kit`.
        ineffectiveDynamicImport: false,
        // The chat service's library uses `eval`, but only in browsers without `JSON`.
        eval: false,
      },
      output: {
        codeSplitting: {
          groups: [
            { name: 'app', tags: ['$initial'] },
            // Keep this small file out of `kit`, because the home page's advert opens before `kit` has loaded.
            { name: 'popup', test: /\/v-popup\// },
            // Put the modules that many pages share into one file instead of a hundred small ones.
            { name: 'kit', minShareCount: 4 },
          ],
        },
      },
    },
  },
}))
