/** The tour once more, in the engine that runs the app on an iPhone. */
import { join } from 'node:path'
import { afterAll, test } from 'vitest'
import { serve } from '../../portal/server'
import { projectRoot } from '../../scripts/build'
import { hasWebKit } from '../../scripts/webkit.mjs'
import { routeTable } from '../../src/router/routes'
import { storedEarlier } from '../support/app'
import { flawsOf, inspect } from '../support/tour/inspect'
import { WebKit } from '../support/webkit'
import { tour, type TourRow } from '../tour'

const IPHONE = { system: 'iOS 17' }

declare global {
  interface Window {
    /** The errors that nobody caught since the page has loaded. */
    uncaught?: string[]
  }
}

class Walker {
  private constructor(
    readonly webKit: WebKit,
    private readonly server: Awaited<ReturnType<typeof serve>>,
  ) {}

  static async start() {
    return new Walker(await WebKit.start(), await serve({ root: join(projectRoot, 'dist/demo'), port: 0 }))
  }

  private async control(name: string, body: object) {
    await fetch(`${this.server.url}/demo/${name}`, { method: 'POST', body: JSON.stringify(body) })
  }

  async open({ address, as, given, settings, device }: TourRow) {
    const { webKit, server } = this
    // An address of the portal's own, where the storage is the app's and the app itself does not run.
    await webKit.goto(`${server.url}/demo/accounts`)
    await webKit.run(
      (entry, local, session) => {
        history.replaceState(entry.state, '', entry.address)
        for (const storage of [localStorage, sessionStorage]) storage.clear()
        Object.assign(localStorage, local)
        Object.assign(sessionStorage, session)
      },
      { state: { given }, address: new URL(address.replace('{origin}', server.url), server.url).href },
      storedEarlier(as),
      { phone: JSON.stringify({ device: { ...IPHONE, ...device } }) },
    )
    await this.control('reset', {})
    await this.control('settings', { 'home_adverts.popup': '0', ...settings })
    await webKit.reload()
    await webKit.run(() => {
      window.uncaught = []
      // A notice of the browser's own, such as on a ResizeObserver, comes without an error.
      addEventListener('error', ({ error, message }) => error && window.uncaught!.push(message))
      addEventListener('unhandledrejection', ({ reason, defaultPrevented }) => {
        if (!defaultPrevented) window.uncaught!.push(String(reason))
      })
    })
  }

  /** Whether there was something of that name to tap. */
  tap(name: string): Promise<boolean> {
    return this.webKit.run((wanted) => {
      const isNamed = (part: Element) => part.ariaLabel === wanted || part.textContent.trim() === wanted
      const parts = [...document.querySelectorAll<HTMLElement>('.page[data-shown=true] *')]
      const target = parts.find((part) => isNamed(part) && ![...part.children].some(isNamed))
      target?.click()
      return !!target
    }, name)
  }

  private look() {
    return this.webKit.run(inspect)
  }

  async flaws() {
    const seen = await this.look()
    return [...seen.spinners, ...flawsOf(seen)]
  }

  /** What the page shows. While that lacks a text, it scrolls on: a long page loads as it is read. */
  async readFor(text: string): Promise<string> {
    const shown = (await this.look()).texts.join(' ¦ ')
    if (!shown.includes(text))
      await this.webKit.run(() => document.querySelector('.page[data-shown=true] .page-scroller')?.scrollBy(0, 800))
    return shown
  }

  async close() {
    this.webKit.close()
    await this.server.close()
  }
}

/** They walk side by side, as many as the runner's configuration says. */
const idle: Walker[] = []
afterAll(() => Promise.all(idle.map((walker) => walker.close())))

const walk = hasWebKit() ? test.concurrent : test.skip

for (const row of tour) {
  walk(`${routeTable[row.route].path} shows ${row.shows}`, async ({ expect, onTestFailed }) => {
    const walker = idle.pop() ?? (await Walker.start())
    onTestFailed(() => walker.close())
    await walker.open(row)
    for (const name of row.taps ?? []) await expect.poll(() => walker.tap(name)).toBe(true)
    await expect.poll(() => walker.readFor(row.shows)).toContain(row.shows)
    // Behind a tap the text may have been the last page's.
    await expect.poll(() => walker.flaws()).toEqual([])
    expect(await walker.webKit.run(() => window.uncaught)).toEqual([])
    idle.push(walker)
  })
}
