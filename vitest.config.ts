import { defineConfig } from 'vitest/config'

/** These limits are for tests that hang, so they are long enough for a busy machine. */
const limits = { testTimeout: 180_000, hookTimeout: 180_000, expect: { poll: { timeout: 30_000 } } }

/**
 * Runs the unit tests, the tests of the demo portal, and the tour (a smoke test of every page) in WebKit. The other
 * tests are in `playwright.config.ts`.
 */
export default defineConfig({
  test: {
    projects: [
      {
        extends: './vite.config.ts',
        test: {
          name: 'unit',
          include: ['tests/unit/**/*.test.ts'],
          environment: 'happy-dom',
          isolate: false,
          setupFiles: ['tests/support/each-unit-file.ts'],
          ...limits,
          server: { deps: { inline: ['vant'] } },
        },
      },
      {
        extends: './vite.config.ts',
        test: { name: 'portal', include: ['tests/portal/**/*.test.ts'], isolate: false, ...limits },
      },
      {
        test: {
          // Vitest starts the projects in alphabetical order. With this name, the one with the slowest test file starts
          // first.
          name: 'iphone',
          include: ['tests/tour.webkit.test.ts'],
          globalSetup: 'tests/support/build.ts',
          // The number of pages that are tested in parallel.
          maxConcurrency: 4,
          ...limits,
          retry: 1,
        },
      },
    ],
  },
})
