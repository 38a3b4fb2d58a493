/** Runs the tour in WebKit, the engine of iPhones, and tests what Chromium cannot show. */
import { join } from 'node:path'
import { afterAll, test } from 'vitest'
import { chatCases } from '../portal/office/chats'
import { serve } from '../portal/server'
import { projectRoot } from '../scripts/build'
import { hasWebKit } from '../scripts/webkit.mjs'
import { routeTable } from '../src/router/routes'
import { storedEarlier } from './support/app'
import { flawsOf, inspect } from './support/tour/inspect'
import { WebKit } from './support/webkit'
import { tour, type TourRow } from './tour'

const IPHONE = { system: 'iOS 17' }

declare global {
  interface Window {
    /** Uncaught errors since the page has loaded. */
    uncaught?: string[]
  }
}

class Phone {
  private constructor(
    readonly webKit: WebKit,
    private readonly server: Awaited<ReturnType<typeof serve>>,
  ) {}

  static async start() {
    return new Phone(await WebKit.start(), await serve({ root: join(projectRoot, 'dist/demo'), port: 0 }))
  }

  private async control(name: string, body: object) {
    await fetch(`${this.server.url}/demo/${name}`, { method: 'POST', body: JSON.stringify(body) })
  }

  async open({ address, as, given, settings, device }: TourRow) {
    const { webKit, server } = this
    // Prepare the storage on a URL of the portal that has the same origin but does not start the app.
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
      // Ignore the browser's own warnings, such as those about a ResizeObserver. They have no `error`.
      addEventListener('error', ({ error, message }) => error && window.uncaught!.push(message))
      addEventListener('unhandledrejection', ({ reason, defaultPrevented }) => {
        if (!defaultPrevented) window.uncaught!.push(String(reason))
      })
    })
  }

  /** Taps the element with this name. Resolves to whether it exists. */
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

  /** Resolves to the page's texts. Scrolls down if `text` is missing, because long pages load while scrolling. */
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

/** Phones to reuse. The test runner's configuration limits how many run in parallel. */
const idle: Phone[] = []
afterAll(() => Promise.all(idle.map((phone) => phone.close())))

const webKitTest = hasWebKit() ? test.concurrent : test.skip

for (const row of tour) {
  webKitTest(`${routeTable[row.route].path} shows ${row.shows}`, async ({ expect, onTestFailed }) => {
    const phone = idle.pop() ?? (await Phone.start())
    onTestFailed(() => phone.close())
    await phone.open(row)
    for (const name of row.taps ?? []) await expect.poll(() => phone.tap(name)).toBe(true)
    await expect.poll(() => phone.readFor(row.shows)).toContain(row.shows)
    // Poll, because after a tap the text may still be that of the previous page.
    await expect.poll(() => phone.flaws()).toEqual([])
    expect(await phone.webKit.run(() => window.uncaught)).toEqual([])
    idle.push(phone)
  })
}

webKitTest(
  'a message is sent with its last word underlined, and the keyboard types on',
  async ({ expect, onTestFailed }) => {
    const phone = idle.pop() ?? (await Phone.start())
    onTestFailed(() => phone.close())
    const { webKit } = phone
    const typed = () => webKit.run(() => document.querySelector('textarea')?.value)
    await phone.open({
      route: 'imDetail',
      address: `/im/detail?account=${chatCases.withoutSession}`,
      as: 'member',
      shows: '',
    })
    await expect.poll(typed).toBe('')
    await webKit.run(() => document.querySelector('textarea')!.focus())
    await webKit.type('ok ')
    await webKit.compose('好')
    await expect.poll(typed).toBe('ok u597d')
    await phone.tap('发送')
    await expect.poll(typed).toBe('')
    await webKit.type('yes ')
    await webKit.compose('好')
    await webKit.type(' ')
    await expect.poll(typed).toBe('yes 好')
    const sent = () =>
      webKit.run(() => [...document.querySelectorAll('[role=log] .bubble')].map((each) => each.textContent))
    expect(await sent()).toEqual(['ok u597d'])
    idle.push(phone)
  },
)
