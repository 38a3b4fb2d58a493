import { setTimeout as sleep } from 'node:timers/promises'
import type { Browser, CDPSession, Page } from 'playwright-core'

/**
 * Makes a journey lose a race that it seldom loses: "frames" draws few of them, "network" answers late and out of
 * order, "slides" slows what slides and fades. One at a time, since each delay gives the others time.
 */
export const strain = process.env.STRAIN

/**
 * A toast is gone after a second or so, and on a loaded machine the test may not have looked in that time. So one that
 * stood long enough to be read leaves its text behind, out of sight, until the next touch or key.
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

/** The text size that its user has set, in percent. Like Android's web view, the browser enlarges each text with its line. */
export const textSize = process.env.TEXT

const ENLARGE_TEXT = `{
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('html { -webkit-text-size-adjust: ${textSize}% !important }')
  document.adoptedStyleSheets = [sheet]
}`

export interface TabKind {
  /** A mouse instead of a finger. */
  mouse?: boolean
  /** One dot a pixel instead of four. */
  coarse?: boolean
}

/**
 * A tab of the browser. One journey after the other uses it, and finds it as new: to start a process for each would take
 * twice as long as the app itself takes to start.
 */
export class Tab {
  private phones = 0
  /** Takes back the script that prepared the last phone. */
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
    if (strain === 'slides') await tab.devTools.send('Animation.setPlaybackRate', { playbackRate: 0.3 })
    return tab
  }

  isOf({ mouse, coarse }: TabKind) {
    return !this.kind.mouse === !mouse && !this.kind.coarse === !coarse
  }

  /** Ends what runs in it, and forgets what that has left behind. */
  async empty() {
    if (this.page.url() === 'about:blank') return
    await this.page.unrouteAll({ behavior: 'ignoreErrors' })
    await this.page.evaluate(() => location.replace('about:blank'))
    await this.page.waitForURL('about:blank')
    await this.devTools.send('Page.resetNavigationHistory')
    await this.page.context().clearCookies()
  }

  /** Opens an address on a new phone, which a script prepares. */
  async start(address: string, preparation: string) {
    await this.preparation?.[Symbol.asyncDispose]()
    this.phones++
    this.preparation = await this.page.addInitScript(`
      if (window === top && sessionStorage.startedPhone !== '${this.phones}') {
        localStorage.clear()
        sessionStorage.clear()
        sessionStorage.startedPhone = '${this.phones}'
        ${preparation}
      }`)
    if (strain === 'network')
      await this.page.route('**', (route) => sleep(Math.random() * 300).then(() => route.continue()))
    const loaded = this.page.waitForEvent('load')
    await this.page.evaluate((to) => location.replace(to), address)
    await loaded
  }
}
