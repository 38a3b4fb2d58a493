/** Steps for journeys of several areas. Each area also has its own steps.ts. */
import type { Locator } from 'playwright-core'
import { TEXTED_CODE } from '../../portal/city/users'
import type { Given } from '../../src/runtime/route'
import type { App } from './app'
import { expect } from './journey'

export const button = (app: App, name: string | RegExp) => app.screen.getByRole('button', { name, exact: true })

/** The form's input or picker with this label. */
export const field = (app: App, label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })

export const submitButton = (app: App, within = app.screen) => within.locator('button[aria-busy]')

/** Fills in fields by label, and removes the focus after each. */
export async function fill(app: App, values: Record<string, string>) {
  for (const [label, text] of Object.entries(values)) {
    await field(app, label).fill(text)
    await field(app, label).blur()
  }
}

/** Fills in the visible form by label, accepts its agreements, and submits it. */
export async function sendForm(app: App, values: Record<string, string>) {
  const form = app.screen.getByRole('form').filter({ visible: true })
  await form.waitFor()
  // Wait for the captcha, because a submission without its picture would fail.
  for (const captcha of await form.getByLabel('换一张验证码').all()) await captcha.getByAltText('验证码图片').waitFor()
  for (const [label, text] of Object.entries(values)) await form.getByLabel(label, { exact: true }).fill(text)
  for (const agreement of await form.getByRole('checkbox', { checked: false }).all()) await agreement.click()
  // A docked submit button is in the page's footer, outside of the form.
  await submitButton(app, form.or(app.screen.locator('.page-footer'))).click()
}

/** Logs in with an SMS code, starting on the login page. */
export async function logInByCode(app: App, phone: string) {
  await app.at('mainLoginLogin')
  await app.tap('手机快捷登录')
  await app.at('mainLoginLogintel')
  await sendForm(app, { 手机号码: phone, 验证码: TEXTED_CODE })
}

/** Sets the result of an operation of the phone. */
export const phoneAnswers = (app: App, ...answer: [service: string, name: string, result: unknown]) =>
  app.page.evaluate((given) => window.phone.answer(...given), answer)

/** Simulates that the user opens another app, or returns from it. */
export const setInBackground = (app: App, isHidden: boolean) =>
  app.page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, isHidden)

/** Taps a tab of the tab bar. */
export const openTab = (app: App, name: string) =>
  app.screen.getByRole('navigation', { name: '主导航' }).getByLabel(name, { exact: true }).click()

/** Lets half an hour pass for the app. After that, a tab opens a new page. */
export const waitHalfAnHour = (app: App) =>
  app.page.evaluate(() => {
    const { now } = Date
    Date.now = () => now() + 30 * 60_000
  })

/** Lets the user look at another app for half an hour. On the return, the open pages refetch their data. */
export async function lookAwayForLong(app: App) {
  await setInBackground(app, true)
  await waitHalfAnHour(app)
  await setInBackground(app, false)
}

/**
 * Resolves to the names of the open pages, including the hidden tabs, in the order in which they were opened. Waits for
 * the end of the transition.
 */
export const openPages = (app: App) =>
  app.page
    .locator('.pages:not(.sliding)')
    .evaluate((stack) => [...stack.children].map((page) => page.getAttribute('data-page')))

export const storedToken = (app: App) => app.page.evaluate(() => localStorage.getItem('xcxautologin'))

export const shownQuery = (app: App) => Object.fromEntries(new URL(app.page.url()).searchParams)

/** Resolves to the values that the previous page has passed to the visible one. */
export const shownGiven = (app: App): Promise<Given> => app.page.evaluate(() => history.state.given)

export const shownAddress = (app: App) => app.page.url().replace(app.url, '')

/** Waits for a request for this path. Resolves to the latest one. */
export async function lastRequest(app: App, path: string) {
  await expect.poll(() => app.requests(path)).not.toHaveLength(0)
  return (await app.requests(path)).at(-1)!
}

/** A polling expectation for the query of the latest request for a path. */
export const lastQuery = (app: App, path: string) => expect.poll(async () => (await app.requests(path)).at(-1)?.query)

/** Waits for `count` requests for this path. Resolves to the body of the latest one. */
export async function posted(app: App, path: string, count = 1) {
  await expect.poll(() => app.requests(path)).toHaveLength(count)
  return (await app.requests(path)).at(-1)!.body
}

/** The cards of a back-office list that contain this text. */
export const cardWith = (app: App, hasText: string) => app.screen.getByRole('article').filter({ hasText })

/** Taps a button of a card, and confirms its question. */
export async function confirmOn(app: App, card: Locator, name: string | RegExp, question: string) {
  await card.getByRole('button', { name }).click()
  await app.sees(question)
  await app.answer('确定')
}

/**
 * Sends a POST to a path whose responses are held, and stops waiting for the response. The button for this appears after
 * eight seconds, which are skipped.
 */
export async function sendAndStopWaiting(app: App, path: string, send: () => Promise<unknown>) {
  const { clock } = app.ownPage
  await clock.install()
  const { length } = await app.requests(path)
  await send()
  await expect.poll(() => app.requests(path)).toHaveLength(length + 1)
  await clock.runFor(8000)
  await app.tap('不再等待')
}

/** Waits for a text that the app only shows after long pauses, and skips these pauses. */
export async function seesAfterPauses(app: App, text: string) {
  const { clock } = app.ownPage
  await clock.install()
  async function skipSecond() {
    // Only skip time while no request is in flight, because the request would time out.
    await app.settled()
    await clock.runFor(1000)
    return app.text(text).count()
  }
  await expect.poll(skipSecond, { intervals: [0] }).toBeGreaterThan(0)
}
