import { AsyncLocalStorage } from 'node:async_hooks'
import type { Browser } from 'playwright-core'
import { test as base, expect as anyExpect, type ExpectStatic } from 'vitest'
import { App, launchBrowser } from './app'

/** The journeys of a file run side by side, so each has an `expect` that knows whose it is. */
const ownExpect = new AsyncLocalStorage<ExpectStatic>()
base.aroundEach((run, { expect }) => ownExpect.run(expect, run))

const current = () => ownExpect.getStore() ?? anyExpect

/** The `expect` of the journey that calls it. */
export const expect = new Proxy(anyExpect, {
  apply: (_target, _this, args: Parameters<ExpectStatic>) => current()(...args),
  get: (_target, name) => Reflect.get(current(), name),
})

function journeysThrough(build: 'demo' | 'bench') {
  return base.extend<{ browser: Browser; app: App; otherPhone: App }>({
    browser: [
      // oxlint-disable-next-line no-empty-pattern -- the runner reads a fixture's needs from this pattern
      async ({}, use) => {
        const browser = await launchBrowser()
        await use(browser)
        await browser.close()
      },
      { scope: 'file' },
    ],
    app: async ({ browser }, use) => {
      const app = await App.start(browser, build)
      await use(app)
      await app.close()
      expect(app.errors, 'errors that the app did not catch').toEqual([])
    },
    otherPhone: async ({ app }, use) => {
      const phone = app.another()
      await use(phone)
      await phone.close()
      app.errors.push(...phone.errors)
    },
  })
}

/** A test with a phone of its own on the demo build: `test('…', async ({ app }) => { await app.open('/') … })`. */
export const test = journeysThrough('demo').concurrent

/** The same on the build that also has the bench's scenes. */
export const benchTest = journeysThrough('bench').concurrent
