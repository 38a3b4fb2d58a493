import { setTimeout as sleep } from 'node:timers/promises'
import type { Browser, CDPSession, Page } from 'playwright-core'
import { supportOldBrowser } from './old-browser'

/**
 * Provokes race conditions in journeys: "frames" renders fewer frames, "network" delays and reorders requests, "slides"
 * slows animations down. Use one at a time, because each delay can hide the races of the others.
 */
export const strain = process.env.STRAIN

/**
 * Keeps the text of closed toasts in a hidden element until the next tap or key, because a test on a busy machine may
 * miss a toast. Toasts that were too short to read are not kept.
 */
const KEEP_TOASTS = `{
  const past = Object.assign(document.createElement('div'), { id: 'past-toasts', hidden: true })
  let shownAt = Infinity
  addEventListener('transitionrun', ({ target, timeStamp }) => {
    if (target.matches('.toast-enter-active')) shownAt = timeStamp
    if (!target.matches('.toast-leave-active') || timeStamp - shownAt < 800) return
    past.append(Object.assign(document.createElement('p'), { textContent: target.textContent.trim() }))
    document.documentElement.append(past)
  })
  const forget = () => {
    shownAt = Infinity
    past.replaceChildren()
  }
  for (const input of ['pointerdown', 'click', 'keydown', 'input']) addEventListener(input, forget, true)
}`

/** The user's text size in percent. The browser scales each text with its line height, like Android's web view. */
export const textSize = process.env.TEXT

const ENLARGE_TEXT = `{
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('html { -webkit-text-size-adjust: ${textSize}% !important }')
  document.adoptedStyleSheets = [sheet]
}`

/** The areas of an iPhone that its notch and its home indicator cover, in pixels. */
const NOTCH = { top: 59, bottom: 34 }

export interface TabKind {
  /** Uses a mouse instead of touch. */
  mouse?: boolean
  /** Uses a device pixel ratio of 1 instead of 2. */
  coarse?: boolean
}

/**
 * A browser tab that is reset and reused for several journeys, because a new process takes twice as long to start as
 * the app itself.
 */
export class Tab {
  private phones = 0
  /** Removes the init script of the previous phone. */
  private preparation?: AsyncDisposable

  private constructor(
    readonly page: Page,
    readonly devTools: CDPSession,
    private readonly kind: TabKind,
  ) {}

  static async open(browser: Browser, kind: TabKind): Promise<Tab> {
    const context = await browser.newContext({
      deviceScaleFactor: kind.coarse ? 1 : 2,
      hasTouch: !kind.mouse,
      isMobile: !kind.mouse,
      locale: 'zh-CN',
    })
    const page = await context.newPage()
    await page.addInitScript(KEEP_TOASTS)
    if (textSize) await page.addInitScript(ENLARGE_TEXT)
    const tab = new Tab(page, await context.newCDPSession(page), kind)
    if (Number.parseInt(browser.version()) < 105) await supportOldBrowser(page, tab.devTools)
    if (process.env.NOTCH) await tab.devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: NOTCH })
    if (strain === 'slides') await tab.devTools.send('Animation.setPlaybackRate', { playbackRate: 0.3 })
    return tab
  }

  isOf({ mouse, coarse }: TabKind) {
    return !this.kind.mouse === !mouse && !this.kind.coarse === !coarse
  }

  /** Closes the page, and removes its routes, history and cookies. */
  async empty() {
    if (this.page.url() === 'about:blank') return
    await this.page.unrouteAll({ behavior: 'ignoreErrors' })
    await this.page.evaluate(() => location.replace('about:blank'))
    await this.page.waitForURL('about:blank')
    await this.devTools.send('Page.resetNavigationHistory')
    await this.page.context().clearCookies()
  }

  /** Opens an address on a new phone with an empty storage. The script `preparation` runs before the app. */
  async start(address: string, preparation: string) {
    await this.preparation?.[Symbol.asyncDispose]()
    this.phones++
    this.preparation = await this.page.addInitScript(`
      if (window === top && origin !== 'null' && sessionStorage.startedPhone !== '${this.phones}') {
        localStorage.clear()
        sessionStorage.clear()
        sessionStorage.startedPhone = '${this.phones}'
        ${preparation}
      }`)
    if (strain === 'network')
      await this.page.route('**', (route) => sleep(Math.random() * 300).then(() => route.fallback()))
    const loaded = this.page.waitForEvent('load')
    await this.page.evaluate((to) => location.replace(to), address)
    await loaded
  }
}
