import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { chromium, type Browser, type CDPSession, type Locator, type Page, type Request } from 'playwright-core'
import type { Envelope } from '../../portal/core'
import type { Fault } from '../../portal/core/faults'
import type { LogEntry } from '../../portal/core/log'
import { addressOf } from '../../portal/core/routes'
import { firstToken } from '../../portal/core/sessions'
import { serve } from '../../portal/server'
import { projectRoot } from '../../scripts/build'
import { findChromium } from '../../scripts/chromium.mjs'
import type { Given } from '../../src/runtime/route'
import { strain, Tab, type TabKind } from './tab'

const PATIENCE = 30_000
/** In pixels. A list that loads on as it grows has no end of its own. */
const LONGEST_PAGE = 6000

export interface OpenOptions extends TabKind {
  /** The name of a demo account that is logged in from an earlier run. */
  as?: string
  /** The journey begins while that login is still under way, or will fail. */
  early?: boolean
  /** What another page hands over as it opens this one. */
  given?: Given
  /** Site settings to change first. */
  settings?: Record<string, unknown>
  /** What the device says it is. */
  device?: Parameters<NonNullable<Window['phone']>['set']>[0]
  /** The app has never been started. */
  firstRun?: boolean
  /** 320 × 568 instead of 375 × 812. */
  small?: boolean
}

/** What an earlier run of the app left on the phone. */
export const storedEarlier = (as?: string, firstRun = false) => ({
  ...(!firstRun && { introduction: 'true', privacyAgreed: 'true' }),
  ...(as && { xcxautologin: JSON.stringify({ value: firstToken(as), time: Date.now() + 86_400_000 }) }),
})

export type LoggedRequest = LogEntry & { query: Record<string, string> }

/**
 * Without `draws` it lays pages out, but fills no tile of them, which takes a seventh of the time for nobody to see. Nor
 * does it optimise the app's code, which hardly runs long enough to win that back.
 */
export function launchBrowser({ draws = true } = {}): Promise<Browser> {
  const args = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic']
  args.push('--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream')
  if (strain === 'frames') args.push('--slow-down-compositing-scale-factor=100')
  else if (!draws) args.push('--default-tile-width=0', '--js-flags=--max-opt=1')
  return chromium.launch({ executablePath: findChromium(), args })
}

/** What a tab cannot forget. */
type Lasting = 'addInitScript' | 'clock' | 'context' | 'emulateMedia'

/** One phone with the app on it, and a demo portal of its own. */
export class App {
  /** What the app threw and nobody caught. */
  readonly errors: string[] = []
  /** The errors on the browser's console, among them every file that could not be loaded. */
  readonly complaints: string[] = []
  private readonly inFlight = new Set<Request>()
  private lastRequest?: Request
  private tab?: Tab
  /** The next phone gets a new tab. */
  private isSpent = false

  private constructor(
    readonly browser: Browser,
    private readonly server: Awaited<ReturnType<typeof serve>>,
  ) {}

  /** The build must be there already: see `buildIfChanged`. */
  static async start(browser: Browser, build: 'demo' | 'bench' = 'demo') {
    const app = new App(browser, await serve({ root: join(projectRoot, 'dist', build), port: 0 }))
    await app.reset()
    return app
  }

  /** A second phone on the same portal, which stays open when that phone is closed. */
  another() {
    return new App(this.browser, { url: this.url, close: async () => {} })
  }

  /** Puts the portal as a journey finds it. */
  async reset() {
    await this.control('reset', {})
    // The pop-up advert would stand in the way of every journey that passes the home page.
    await this.control('settings', { 'home_adverts.popup': '0' })
  }

  get url() {
    return this.server.url
  }

  get page(): Omit<Page, Lasting> {
    return this.tab!.page
  }

  /** With its clock, its scripts and its context. The tab could not forget them, so no other journey uses it. */
  get ownPage(): Page {
    this.isSpent = true
    return this.tab!.page
  }

  get devTools(): CDPSession {
    return this.tab!.devTools
  }

  /** The page that is shown, with its bars and popups. */
  get screen(): Locator {
    return this.page.locator('.page[data-shown=true]')
  }

  /** Starts the app on a new phone; `page.reload()` starts it again on the same one. The portal keeps its state. */
  async open(
    address: string,
    { as, early, given, settings, device, firstRun, small, mouse, coarse }: OpenOptions = {},
  ) {
    if (settings) await this.control('settings', settings)
    const tab = await this.emptyTab({ mouse, coarse })
    await tab.page.setViewportSize(small ? { width: 320, height: 568 } : { width: 375, height: 812 })
    // The silent login runs beside the first page; a journey begins when it is over.
    const isAwaited = as && !firstRun && !early
    const login = isAwaited && this.page.waitForResponse(/menu\/gen\?key=admin_menu/).catch(() => undefined)
    await tab.start(
      this.url + address,
      `history.replaceState(${JSON.stringify({ given })}, '')
      Object.assign(localStorage, ${JSON.stringify(storedEarlier(as, firstRun))})
      window.onPhone = (phone) => phone.set(${JSON.stringify(device ?? {})})`,
    )
    if (isAwaited && !(await login)) throw new Error(`The silent login of "${as}" never came: see \`early\`.`)
    await this.page.locator('.page[data-shown=true], [role=dialog]').first().waitFor()
  }

  private async emptyTab(kind: TabKind): Promise<Tab> {
    await this.rest()
    if (this.tab?.isOf(kind)) return this.tab
    await this.tab?.page.context().close()
    this.tab = await Tab.open(this.browser, kind)
    this.tab.page.setDefaultTimeout(PATIENCE)
    this.watch(this.tab.page)
    return this.tab
  }

  /** Ends the app, so that it asks the portal nothing more. */
  async rest() {
    if (this.isSpent) {
      await this.tab?.page.context().close()
      this.tab = undefined
      this.isSpent = false
    }
    await this.tab?.empty()
    this.inFlight.clear()
  }

  private watch(page: Page) {
    page.on('pageerror', (error) => this.errors.push(error.stack || String(error)))
    page.on(
      'console',
      (line) => line.type() === 'error' && this.complaints.push(`${line.text()} ${line.location().url}`),
    )
    page.on('request', (request) => {
      // A player keeps its request open for as long as it likes.
      if (request.resourceType() !== 'media') this.inFlight.add((this.lastRequest = request))
    })
    // The chat's line stays open, and has said what it has to say as soon as it answers.
    page.on(
      'response',
      (answer) => answer.request().resourceType() === 'eventsource' && this.inFlight.delete(answer.request()),
    )
    page.on('requestfinished', (request) => this.inFlight.delete(request))
    page.on('requestfailed', (request) => this.inFlight.delete(request))
  }

  /** Waits until the route of that name is shown. */
  async at(routeName: string) {
    await this.page.locator(`.page[data-shown=true][data-page=${routeName}]`).waitFor()
  }

  /** What shows that text: on the page, or in a toast or dialog above it. */
  text(text: string | RegExp, options?: { exact?: boolean }): Locator {
    const inSight = this.page.locator(':not(.page[data-shown=false] *)')
    return this.page.getByText(text, options).and(inSight).filter({ visible: true })
  }

  /** Waits until the text shows. A toast counts too when it has had its time since the user last did something. */
  async sees(text: string | RegExp) {
    const pastToast = this.page.locator('#past-toasts > *').filter({ hasText: text })
    await this.text(text).or(pastToast).first().waitFor({ state: 'attached' })
  }

  /** Waits until the text shows no longer. */
  async misses(text: string | RegExp) {
    await this.text(text).first().waitFor({ state: 'detached' })
  }

  /** What has exactly that text or label; of several, the first. */
  named(name: string | RegExp): Locator {
    const labelled = this.screen.getByLabel(name, { exact: true }).filter({ visible: true })
    return this.text(name, { exact: true }).or(labelled).first()
  }

  async tap(name: string | RegExp) {
    await this.named(name).click()
  }

  /** Taps a point of the screen, whatever has come to rest there. */
  async tapAt(x: number, y: number) {
    await this.still()
    await this.page.touchscreen.tap(x, y)
  }

  /** Answers the modal that shows with one of its buttons. */
  async answer(button: string) {
    await this.page.locator('.van-dialog').getByRole('button', { name: button, exact: true }).click()
  }

  /** Scrolls the shown page to a position, by default to its end. */
  async scroll(top = 1e9) {
    await this.screen.locator('.page-scroller').evaluate((scroller, to) => scroller.scrollTo({ top: to }), top)
  }

  /** Drags a finger across the screen. It rests before it lifts: after a fling the browser swallows the next tap. */
  async swipe([fromX, fromY]: [number, number], [toX, toY]: [number, number]) {
    await this.still()
    const steps = 8
    for (let step = 0; step <= steps; step++) {
      const touchPoints = [{ x: fromX + ((toX - fromX) * step) / steps, y: fromY + ((toY - fromY) * step) / steps }]
      await this.devTools.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints })
    }
    await this.devTools.send('Input.dispatchTouchEvent', {
      type: 'touchEnd',
      touchPoints: [],
      timestamp: Date.now() / 1000 + 0.2,
    })
  }

  async pullDown() {
    // A toast that tells a failure takes the touches.
    await this.page.locator('.mask').waitFor({ state: 'detached' })
    await this.scroll(0)
    await this.swipe([180, 300], [180, 520])
  }

  /** Waits until nothing slides or fades any more, or is about to. */
  async still() {
    await this.page.waitForFunction(
      () =>
        !document.querySelector('.pages.sliding, [class*=-enter-active], [class*=-leave-active]') &&
        document
          .getAnimations()
          .every((each) => each.playState !== 'running' || each.effect?.getTiming().iterations === Infinity),
    )
  }

  /** Waits until the page has all that it asked for, and for a few frames has neither asked for more nor grown. */
  async settled() {
    const deadline = Date.now() + PATIENCE
    for (;;) {
      const [wasQuiet, lastRequest] = [!this.inFlight.size, this.lastRequest]
      const hasGrown = await this.page.evaluate(async () => {
        const size = document.querySelectorAll('*').length
        for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
        return document.querySelectorAll('*').length !== size || !!document.querySelector('.pages.sliding')
      })
      if (wasQuiet && !hasGrown && lastRequest === this.lastRequest) return
      if (Date.now() > deadline) throw new Error(`The page does not come to rest: ${this.lastRequest?.url()}`)
    }
  }

  /** Makes the screen as tall as the page, so that all of it loads and shows. */
  async unroll() {
    await this.settled()
    // What has come into sight is seldom as tall as its placeholder was.
    for (let step = 0; step < 2; step++) {
      const { width, height } = this.page.viewportSize()!
      const hidden = await this.screen.locator('.page-scroller').evaluate((box) => box.scrollHeight - box.clientHeight)
      if (!hidden || height === LONGEST_PAGE) return
      await this.page.setViewportSize({ width, height: Math.min(height + hidden, LONGEST_PAGE) })
      await this.settled()
    }
  }

  /** One of the portal's controls: GET without a body, POST with one. */
  async control<Answer = unknown>(name: string, body?: object): Promise<Answer> {
    const post = body && { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }
    return (await fetch(`${this.url}/demo/${name}`, post)).json()
  }

  /** Makes the next answers on a path late or wrong. */
  fault(fault: Fault) {
    return this.control('fault', fault)
  }

  /** The portal does what it is next asked on that path, and the line breaks before it can say so. */
  loseAnswer(path: string) {
    return this.fault({ path, times: 1, done: true, drop: true })
  }

  /** Keeps the answers on a path waiting until the function that it gives is called. */
  async hold(fault: Fault) {
    await this.fault({ ...fault, hold: true })
    return () => this.control('release', { path: fault.path })
  }

  /** What the portal answers on a path, to that account or to a visitor. */
  async ask<Data>(path: string, as?: string): Promise<Envelope<Data>> {
    const get = async (token?: string) => {
      const headers = token ? { authorization: `Bearer ${token}` } : undefined
      return (await fetch(this.url + addressOf(path), { headers })).json()
    }
    const answer = await get(as && firstToken(as))
    const renewed = answer.data?.access_token
    return renewed ? get(renewed) : answer
  }

  /** What the portal answers to what that account sends from elsewhere. */
  async post(path: string, body: object, as: string): Promise<Envelope<unknown>> {
    const headers = { authorization: `Bearer ${firstToken(as)}`, 'Content-Type': 'application/json' }
    return (await fetch(this.url + addressOf(path), { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }

  /** The data of that answer. */
  async read<Data = Record<string, unknown>>(path: string, as?: string): Promise<Data> {
    return (await this.ask<Data>(path, as)).data
  }

  /** What the portal was asked on a path, in order. */
  async requests(path: string): Promise<LoggedRequest[]> {
    return (await this.control<LoggedRequest[]>('log')).filter((request) => request.path === path)
  }

  /** The arguments of every call to one operation of the phone. */
  phoneCalls(service: string, name: string) {
    return this.page.evaluate(
      (asked) =>
        window
          .phone!.calls.filter((call) => call.service === asked.service && call.name === asked.name)
          .map(({ args }) => args),
      { service, name },
    )
  }

  async screenshot(path?: string) {
    await this.page.waitForLoadState('networkidle')
    await this.settled()
    await this.still()
    // A chart draws itself in, and nothing in the document tells when it is done.
    if (await this.screen.locator('canvas').count()) await sleep(1000)
    return this.page.screenshot({ path })
  }

  async close() {
    await this.tab?.page.context().close()
    await this.server.close()
  }
}
