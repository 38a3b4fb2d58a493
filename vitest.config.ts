import { defineConfig } from 'vitest/config'

/** The unit and portal tests, and the tour in WebKit. The other tests are in `playwright.config.ts`. */
export default defineConfig({
  test: {
    maxWorkers: '100%',
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'unit',
          include: ['tests/unit/**/*.test.ts'],
          environment: 'happy-dom',
          isolate: false,
          setupFiles: ['tests/support/each-unit-file.ts'],
          testTimeout: 30_000,
          expect: { poll: { timeout: 10_000 } },
          server: { deps: { inline: ['vant'] } },
        },
      },
      {
        extends: './vite.config.ts',
        test: { name: 'portal', include: ['tests/portal/**/*.test.ts'], isolate: false, testTimeout: 30_000 },
      },
      {
        test: {
          // The projects start in the order of their names, and this is the longest file.
          name: 'iphone',
          include: ['tests/webkit/*.test.ts'],
          globalSetup: 'tests/support/build.ts',
          // The pages that are walked side by side.
          maxConcurrency: 4,
          testTimeout: 180_000,
          expect: { poll: { timeout: 30_000 } },
          retry: 1,
        },
      },
    ],
  },
})
