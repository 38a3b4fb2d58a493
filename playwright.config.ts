import { defineConfig } from '@playwright/test'

/** The journeys and the tour in Chromium. The other tests are in `vitest.config.ts`. */
export default defineConfig({
  testDir: 'tests',
  testMatch: ['journeys/**/*.test.ts', 'walks.test.ts'],
  globalSetup: './tests/support/build.ts',
  outputDir: 'dist/failures',
  fullyParallel: true,
  workers: '100%',
  timeout: 180_000,
  expect: { timeout: 30_000 },
  // A test that fails once is reported as flaky.
  retries: 1,
  // After a broken build each test would take half a minute to fail.
  maxFailures: 30,
  forbidOnly: !!process.env.CI,
  reporter: [
    ['./tests/support/trace-command.ts'],
    [process.stdout.isTTY ? 'line' : 'dot'],
    ['json', { outputFile: 'dist/playwright.json' }],
  ],
  // A trace of every try would make the tests take half as long again.
  use: { trace: 'on-first-retry' },
})
