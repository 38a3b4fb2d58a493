import { defineConfig } from '@playwright/test'

/**
 * Runs the journeys (end-to-end tests) and the tour (a smoke test of every page) in Chromium. The other tests are in
 * `vitest.config.ts`.
 */
export default defineConfig({
  testDir: 'tests',
  // Files run in alphabetical order. So the tour, which needs the most processor time, starts when the unit tests have
  // ended.
  testMatch: ['journeys/**/*.test.ts', 'old-web-view.test.ts', 'tour.chromium.test.ts'],
  globalSetup: './tests/support/build.ts',
  outputDir: 'dist/failures',
  fullyParallel: true,
  workers: '100%',
  timeout: 180_000,
  expect: { timeout: 30_000 },
  // If a failed test passes when it is retried, it is reported as flaky.
  retries: 1,
  // Stop early, because after a broken build every test would fail, each after half a minute.
  maxFailures: 30,
  forbidOnly: !!process.env.CI,
  reporter: [
    ['./tests/support/trace-command.ts'],
    [process.stdout.isTTY ? 'line' : 'dot'],
    ['json', { outputFile: 'dist/playwright.json' }],
  ],
  // Only record a trace when a failed test is retried. Traces of all runs would make the tests take 50% longer.
  use: { trace: 'on-first-retry' },
})
