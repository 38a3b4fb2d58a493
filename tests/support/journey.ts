import { test as base, expect, type Browser } from '@playwright/test'
import { App, launchBrowser } from './app'

export { expect }

type Build = 'demo' | 'bench'

interface ForWorker {
  browser: Browser
  /** Each journey of a worker uses the same ones, one after the other. */
  phones: Map<Build, App>
}

interface ForJourney {
  build: Build
  app: App
  otherPhone: App
}

/** A test with a phone of its own on the demo build: `test('…', async ({ app }) => { await app.open('/') … })`. */
export const test = base.extend<ForJourney, ForWorker>({
  browser: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads a fixture's needs from this pattern
    async ({}, use) => {
      const browser = await launchBrowser({ draws: false })
      await use(browser)
      await browser.close()
    },
    { scope: 'worker' },
  ],
  // oxlint-disable-next-line no-empty-pattern
  phones: [({}, use) => use(new Map()), { scope: 'worker' }],
  build: ['demo', { option: true }],
  app: async ({ browser, phones, build }, use, journey) => {
    const app = phones.get(build) ?? (await App.start(browser, build))
    phones.set(build, app)
    await app.reset()
    // The last journey's page may have complained until it was gone.
    app.complaints.length = 0
    await use(app)
    expect(app.errors.splice(0), 'errors that the app did not catch').toEqual([])
    // The trace of a failure ends with the page as it was. Its worker ends too.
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
