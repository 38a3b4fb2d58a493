import { AsyncLocalStorage } from 'node:async_hooks'
import type { Browser } from 'playwright-core'
import { test as base, expect as anyExpect, type ExpectStatic } from 'vitest'
import { App, launchBrowser } from './app'

/** The journeys of a file run side by side, so each has an `expect` that knows whose it is. */
export const ownExpect = new AsyncLocalStorage<ExpectStatic>()

const current = () => ownExpect.getStore() ?? anyExpect

/** The `expect` of the journey that calls it. */
export const expect = new Proxy(anyExpect, {
  apply: (_target, _this, args: Parameters<ExpectStatic>) => current()(...args),
  get: (_target, name) => Reflect.get(current(), name),
})

const inBrowser = base.extend<{ browser: Browser }>({
  browser: [
    // oxlint-disable-next-line no-empty-pattern -- the runner reads a fixture's needs from this pattern
    async ({}, use) => {
      const browser = await launchBrowser({ draws: false })
      await use(browser)
      await browser.close()
    },
    { scope: 'worker' },
  ],
})

function journeysThrough(build: 'demo' | 'bench') {
  /** What earlier journeys have left in good order. */
  const idle: App[] = []
  return inBrowser.extend<{ app: App; otherPhone: App }>({
    app: async ({ browser, task }, use) => {
      const app = idle.pop() ?? (await App.start(browser, build))
      await app.reset()
      // The last journey's page may have complained until it was gone.
      app.complaints.length = 0
      await use(app)
      const errors = app.errors.splice(0)
      // A journey that breaks off may still be tapping.
      if (errors.length || task.result?.state !== 'pass') await app.close()
      else {
        await app.rest()
        idle.push(app)
      }
      expect(errors, 'errors that the app did not catch').toEqual([])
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
