import { defineConfig } from 'vitest/config'

const inBrowser = {
  // The journeys that a file walks side by side. Each waits more than it works, so a few files leave room for it.
  maxConcurrency: Number(process.env.SIDE_BY_SIDE ?? 3),
  globalSetup: 'tests/support/build.ts',
  // A file leaves nothing behind, and to load the portal anew for each takes its time.
  isolate: false,
  // Room for what lives shortly, such as an answer of the portal.
  execArgv: ['--max-semi-space-size=64'],
  setupFiles: ['tests/support/each-file.ts'],
  testTimeout: 180_000,
  hookTimeout: 60_000,
  expect: { poll: { timeout: 30_000 } },
}

export default defineConfig({
  test: {
    maxWorkers: '100%',
    // They start in the order of their names: the longest files first, so that no core waits for one at the end.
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
      { test: { ...inBrowser, name: 'journeys', include: ['tests/journeys/**/*.test.ts'] } },
      {
        test: {
          ...inBrowser,
          name: 'walks',
          include: ['tests/tour/*.ts'],
          setupFiles: [...inBrowser.setupFiles, 'tests/support/tour/walks.ts'],
        },
      },
      { test: { ...inBrowser, name: 'iphone', include: ['tests/webkit/*.test.ts'], maxConcurrency: 4 } },
    ],
  },
})
