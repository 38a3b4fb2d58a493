import { join } from 'node:path'
import { test as base, expect, type Browser } from '@playwright/test'
import { projectRoot } from '../../scripts/build'
import { App, launchBrowser } from './app'

export { expect }

type Build = 'demo' | 'bench' | 'example'

interface WorkerFixtures {
  browser: Browser
  /** The journeys of a worker use the same app one after the other. */
  apps: Map<Build, App>
}

interface JourneyFixtures {
  build: Build
  app: App
  otherPhone: App
}

/** A test with a phone of its own on the demo build: `test('…', async ({ app }) => { await app.open('/') … })`. */
export const test = base.extend<JourneyFixtures, WorkerFixtures>({
  browser: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads a fixture's needs from this pattern
    async ({}, use) => {
      // A retry gets a new worker, and its trace needs pictures.
      const browser = await launchBrowser({ draws: base.info().retry > 0 })
      await use(browser)
      await browser.close()
    },
    { scope: 'worker' },
  ],
  // oxlint-disable-next-line no-empty-pattern
  apps: [({}, use) => use(new Map()), { scope: 'worker' }],
  build: ['demo', { option: true }],
  app: async ({ browser, apps, build }, use, journey) => {
    const app = apps.get(build) ?? (await App.start(browser, join(projectRoot, 'dist', build)))
    apps.set(build, app)
    await app.reset()
    // The last journey's page may have complained until it was gone.
    app.complaints.length = 0
    await use(app)
    expect(app.errors.splice(0), 'errors that the app did not catch').toEqual([])
    // After a failure the page stays open for the trace, and the runner replaces the worker.
    if (journey.status === 'passed') await app.rest()
  },
  otherPhone: async ({ app }, use) => {
    const phone = app.another()
    await use(phone)
    await phone.close()
    app.errors.push(...phone.errors)
  },
})

/** The same on the build that also has the bench's scenes. */
export const benchTest = test.extend({ build: 'bench' })

/** The same on the release build, whose servers are at example.com. */
export const releaseTest = test.extend({ build: 'example' })
