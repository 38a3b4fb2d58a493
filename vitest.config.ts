import { defineConfig } from 'vitest/config'

const inBrowser = {
  globalSetup: 'tests/support/build.ts',
  testTimeout: 90_000,
  hookTimeout: 60_000,
  expect: { poll: { timeout: 15_000 } },
}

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
          testTimeout: 30_000,
          server: { deps: { inline: ['vant'] } },
        },
      },
      {
        extends: './vite.config.ts',
        test: { name: 'portal', include: ['tests/portal/**/*.test.ts'], testTimeout: 30_000 },
      },
      { test: { ...inBrowser, name: 'journeys', include: ['tests/journeys/**/*.test.ts'] } },
      { test: { ...inBrowser, name: 'tour', include: ['tests/tour/*.ts'], setupFiles: 'tests/support/tour/walks.ts' } },
    ],
  },
})
