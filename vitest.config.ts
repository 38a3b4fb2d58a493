import { defineConfig } from 'vitest/config'

/**
 * Runs the unit tests, the tests of the demo portal, and the tour (a smoke test of every page) in WebKit. The other
 * tests are in `playwright.config.ts`.
 */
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
          // Vitest starts the projects in alphabetical order. With this name, the one with the slowest test file starts
          // first.
          name: 'iphone',
          include: ['tests/webkit/*.test.ts'],
          globalSetup: 'tests/support/build.ts',
          // The number of pages that are tested in parallel.
          maxConcurrency: 4,
          testTimeout: 180_000,
          expect: { poll: { timeout: 30_000 } },
          retry: 1,
        },
      },
    ],
  },
})
