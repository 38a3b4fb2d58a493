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
import { findChromium, oldChromium } from '../../scripts/chromium.mjs'
import type { Given } from '../../src/runtime/route'
import { nativeBridge, type NativePlatform } from './native-bridge'
import { strain, Tab, type TabKind } from './tab'

const PATIENCE = 30_000
/** The limit for `unroll` in pixels, because some lists load more rows as long as the screen grows. */
const LONGEST_PAGE = 6000

export interface OpenOptions extends TabKind {
  /** The demo account that is already logged in. */
  as?: string
  /** Does not wait for the automatic login, because it is slow or fails in this journey. */
  early?: boolean
  /** The values that another page would pass to this one. */
  given?: Given
  /** Site settings to change first. */
  settings?: Record<string, unknown>
  /** The properties of the simulated device. */
  device?: Parameters<NonNullable<Window['phone']>['set']>[0]
  /** Starts the app for the first time on this phone. */
  firstRun?: boolean
  /** Prepares the tab before the app starts in it, for example with routes for its first requests. */
  prepare?(page: App['page']): Promise<unknown>
  /** Uses Capacitor's plugins instead of the demo's stand-ins, until the next reload: see `native-bridge.ts`. */
  native?: NativePlatform
  /** 320 × 568 instead of 375 × 812. */
  small?: boolean
}

/** The questions and explanations that the app only shows once, by storage key. */
const SEEN = ['introduction', 'privacyAgreed', 'cameraExplained', 'microphoneExplained', 'locationExplained']

/** Returns the storage of a phone on which the app has been used before. */
export const storedEarlier = (as?: string, firstRun = false) => ({
  ...(!firstRun && Object.fromEntries(SEEN.map((key) => [key, 'true']))),
  ...(as && { xcxautologin: JSON.stringify({ value: firstToken(as), time: Date.now() + 86_400_000 }) }),
})

export type LoggedRequest = LogEntry & { query: Record<string, string> }

/**
 * Launches the browser, or with `old` Chromium 89. Without `draws` it does not paint pages, which saves a seventh of the
 * time. It also does not optimize the app's code, because a journey is too short to benefit.
 */
export function launchBrowser({ draws = true, old = !!process.env.OLD } = {}): Promise<Browser> {
  const args = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic']
  args.push('--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream')
  // Without this option, old browsers hang after a tap.
  if (old || process.env.CHROMIUM) args.push('--disable-gpu')
  if (strain === 'frames') args.push('--slow-down-compositing-scale-factor=100')
  else if (!draws && !old) args.push('--default-tile-width=0', '--js-flags=--max-opt=1')
  return chromium.launch({ executablePath: old ? oldChromium : findChromium(), args })
}

/** Playwright APIs that cannot be undone in a reused tab. */
type Lasting = 'addInitScript' | 'clock' | 'context' | 'emulateMedia'

/** A phone with the app, and its own demo portal. */
export class App {
  /** Uncaught errors of the app. */
  readonly errors: string[] = []
  /** Errors on the browser's console, including files that failed to load. */
  readonly complaints: string[] = []
  private readonly inFlight = new Set<Request>()
  private lastRequest?: Request
  /** The tab with the app, from `open` until the end of the journey. */
  private tab?: Tab
  /** An empty tab to reuse. */
  private spare?: Tab
  /** Whether `tab` cannot be reused. */
  private isSpent = false

  private constructor(
    readonly browser: Browser,
    private readonly server: Awaited<ReturnType<typeof serve>>,
  ) {}

  /** Starts a demo portal with the build in the folder `root`, which must exist: see `buildIfChanged`. */
  static async start(browser: Browser, root = join(projectRoot, 'dist/demo')) {
    const app = new App(browser, await serve({ root, port: 0 }))
    await app.reset()
    return app
  }

  /** Returns a second phone with the same portal. Closing it does not close the portal. */
  another() {
    return new App(this.browser, { url: this.url, close: async () => {} })
  }

  /** Resets the portal to the initial state of a journey. */
  async reset() {
    await this.control('reset', {})
    // Disable the pop-up advert, because it would cover the home page in every journey.
    await this.control('settings', { 'home_adverts.popup': '0' })
  }

  get url() {
    return this.server.url
  }

  get page(): Omit<Page, Lasting> {
    return this.tab!.page
  }

  /** The page with all Playwright APIs, including those of `Lasting`. The tab is not reused afterwards. */
  get ownPage(): Page {
    this.isSpent = true
    return this.tab!.page
  }

  get devTools(): CDPSession {
    return this.tab!.devTools
  }

  /** The visible page, with its bars and popups. */
  get screen(): Locator {
    return this.page.locator('.page[data-shown=true]')
  }

  /** Starts the app on a new phone, with the same portal. `page.reload()` restarts it on the same phone. */
  async open(
    address: string,
    { as, early, given, settings, device, firstRun, prepare, native, small, mouse, coarse }: OpenOptions = {},
  ) {
    if (settings) await this.control('settings', settings)
    const tab = await this.emptyTab({ mouse, coarse })
    await tab.page.setViewportSize(small ? { width: 320, height: 568 } : { width: 375, height: 812 })
    await prepare?.(tab.page)
    // The automatic login runs in parallel with the first page. Wait for it before the journey starts.
    const isAwaited = as && !firstRun && !early
    const login = isAwaited && this.page.waitForResponse(/menu\/gen\?key=admin_menu/).catch(() => undefined)
    await tab.start(
      this.url + address,
      `history.replaceState(${JSON.stringify({ given })}, '')
      Object.assign(localStorage, ${JSON.stringify(storedEarlier(as, firstRun))})
      window.onPhone = (phone) => phone.set(${JSON.stringify(device ?? {})})
      ${native ? nativeBridge(native) : ''}`,
    )
    if (isAwaited && !(await login)) throw new Error(`The silent login of "${as}" never came: see \`early\`.`)
    await this.page.locator('.page[data-shown=true], [role=dialog]').first().waitFor()
  }

  private async emptyTab(kind: TabKind): Promise<Tab> {
    await this.rest()
    const { spare } = this
    this.spare = undefined
    if (spare?.isOf(kind)) return (this.tab = spare)
    await spare?.page.context().close()
    this.tab = await Tab.open(this.browser, kind)
    this.tab.page.setDefaultTimeout(PATIENCE)
    this.watch(this.tab.page)
    return this.tab
  }

  /** Closes the app, so that it sends no more requests. */
  async rest() {
    const { tab, isSpent } = this
    this.tab = undefined
    this.isSpent = false
    if (isSpent) await tab?.page.context().close()
    else if (tab) {
      await tab.empty()
      this.spare = tab
    }
    this.inFlight.clear()
  }

  private watch(page: Page) {
    page.on('pageerror', (error) => this.errors.push(error.stack || String(error)))
    page.on(
      'console',
      (line) => line.type() === 'error' && this.complaints.push(`${line.text()} ${line.location().url}`),
    )
    page.on('request', (request) => {
      // Ignore media, because a player may keep its request open.
      if (request.resourceType() !== 'media') this.inFlight.add((this.lastRequest = request))
    })
    // The chat's event stream stays open, so count it as finished when the response starts.
    page.on(
      'response',
      (answer) => answer.request().resourceType() === 'eventsource' && this.inFlight.delete(answer.request()),
    )
    page.on('requestfinished', (request) => this.inFlight.delete(request))
    page.on('requestfailed', (request) => this.inFlight.delete(request))
  }

  /** Waits until the page of this route is visible. */
  async at(routeName: string) {
    await this.page.locator(`.page[data-shown=true][data-page=${routeName}]`).waitFor()
  }

  /** The visible elements with this text, on the page or in a toast or dialog above it. */
  text(text: string | RegExp, options?: { exact?: boolean }): Locator {
    const inSight = this.page.locator(':not(.page[data-shown=false] *)')
    return this.page.getByText(text, options).and(inSight).filter({ visible: true })
  }

  /** Waits until the text is visible. Toasts that have closed since the last tap or key count, too. */
  async sees(text: string | RegExp) {
    const pastToast = this.page.locator('#past-toasts > *').filter({ hasText: text })
    await this.text(text).or(pastToast).first().waitFor({ state: 'attached' })
  }

  /** Waits until the text is no longer visible. */
  async misses(text: string | RegExp) {
    await this.text(text).first().waitFor({ state: 'detached' })
  }

  /** The first element with exactly this text or label. */
  named(name: string | RegExp): Locator {
    const labelled = this.screen.getByLabel(name, { exact: true }).filter({ visible: true })
    return this.text(name, { exact: true }).or(labelled).first()
  }

  async tap(name: string | RegExp) {
    await this.named(name).click()
  }

  /** Waits for animations, and taps a point of the screen. */
  async tapAt(x: number, y: number) {
    await this.still()
    await this.page.touchscreen.tap(x, y)
  }

  /** Taps a button of the open dialog. */
  async answer(button: string) {
    await this.page.locator('.van-dialog').getByRole('button', { name: button, exact: true }).click()
  }

  /** Scrolls the visible page to a position, by default to its end. */
  async scroll(top = 1e9) {
    await this.screen.locator('.page-scroller').evaluate((scroller, to) => scroller.scrollTo({ top: to }), top)
  }

  /** Drags across the screen. Pauses before the end, because the browser ignores the next tap after a fling. */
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
    // Wait until an error toast has closed, because it blocks touches.
    await this.page.locator('.mask').waitFor({ state: 'detached' })
    await this.scroll(0)
    await this.swipe([180, 300], [180, 520])
  }

  /** Waits until all animations and transitions have finished. */
  async still() {
    await this.page.waitForFunction(
      () =>
        !document.querySelector('.pages.sliding, [class*=-enter-active], [class*=-leave-active]') &&
        document
          .getAnimations()
          .every((each) => each.playState !== 'running' || each.effect?.getTiming().iterations === Infinity),
    )
  }

  /**
   * Waits until all requests have finished, and no new requests or elements have appeared for a few frames. Does not
   * wait for requests to the path `held`.
   */
  async settled(held?: string) {
    const deadline = Date.now() + PATIENCE
    const isHeld = (request: Request) => !!held && request.url().endsWith(addressOf(held))
    for (;;) {
      const [wasQuiet, lastRequest] = [[...this.inFlight].every(isHeld), this.lastRequest]
      const hasGrown = await this.page.evaluate(async () => {
        const size = document.querySelectorAll('*').length
        for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
        return document.querySelectorAll('*').length !== size || !!document.querySelector('.pages.sliding')
      })
      if (wasQuiet && !hasGrown && lastRequest === this.lastRequest) return
      if (Date.now() > deadline) throw new Error(`The page does not come to rest: ${this.lastRequest?.url()}`)
    }
  }

  /** Makes the screen as tall as the page, so that all of it is loaded and visible. */
  async unroll() {
    await this.settled()
    // Repeat it, because the loaded content is rarely as tall as its placeholder.
    for (let step = 0; step < 2; step++) {
      const { width, height } = this.page.viewportSize()!
      const hidden = await this.screen.locator('.page-scroller').evaluate((box) => box.scrollHeight - box.clientHeight)
      if (!hidden || height === LONGEST_PAGE) return
      await this.page.setViewportSize({ width, height: Math.min(height + hidden, LONGEST_PAGE) })
      await this.settled()
    }
  }

  /** Calls a control of the demo portal: GET without a body, otherwise POST. */
  async control<Answer = unknown>(name: string, body?: object): Promise<Answer> {
    const post = body && { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }
    return (await fetch(`${this.url}/demo/${name}`, post)).json()
  }

  /** Makes the next responses of a path late or wrong. */
  fault(fault: Fault) {
    return this.control('fault', fault)
  }

  /** Loses the next response of a path: the portal processes the request, but the connection breaks. */
  loseAnswer(path: string) {
    return this.fault({ path, times: 1, done: true, drop: true })
  }

  /** Holds the responses of a path. Resolves to a function that releases them. */
  async hold(fault: Fault) {
    await this.fault({ ...fault, hold: true })
    return () => this.control('release', { path: fault.path })
  }

  /** Sends a GET request without the app, as an account or a visitor. Resolves to the response's body. */
  async ask<Data>(path: string, as?: string): Promise<Envelope<Data>> {
    const get = async (token?: string) => {
      const headers = token ? { authorization: `Bearer ${token}` } : undefined
      return (await fetch(this.url + addressOf(path), { headers })).json()
    }
    const answer = await get(as && firstToken(as))
    const renewed = answer.data?.access_token
    return renewed ? get(renewed) : answer
  }

  /** Sends a POST request without the app, as from another phone of the account. */
  async post(path: string, body: object, as: string): Promise<Envelope<unknown>> {
    const headers = { authorization: `Bearer ${firstToken(as)}`, 'Content-Type': 'application/json' }
    return (await fetch(this.url + addressOf(path), { method: 'POST', headers, body: JSON.stringify(body) })).json()
  }

  /** Like `ask`, but resolves to the response's data. */
  async read<Data = Record<string, unknown>>(path: string, as?: string): Promise<Data> {
    return (await this.ask<Data>(path, as)).data
  }

  /** Resolves to all requests for a path, in order. */
  async requests(path: string): Promise<LoggedRequest[]> {
    return (await this.control<LoggedRequest[]>('log')).filter((request) => request.path === path)
  }

  /** Resolves to the arguments of each call to an operation of the phone. */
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
    // Wait for the animation of charts, because the DOM does not show when it ends.
    if (await this.screen.locator('canvas').count()) await sleep(1000)
    return this.page.screenshot({ path })
  }

  async close() {
    for (const tab of [this.tab, this.spare]) await tab?.page.context().close()
    await this.server.close()
  }
}
