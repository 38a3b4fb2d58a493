/** The steps that journeys of several areas take. Those of one area are in its own steps.ts. */
import type { Locator } from 'playwright-core'
import { TEXTED_CODE } from '../../portal/city/users'
import type { Given } from '../../src/runtime/route'
import type { App } from './app'
import { expect } from './journey'

export const button = (app: App, name: string | RegExp) => app.screen.getByRole('button', { name, exact: true })

/** The input or the picker's cell with that label. */
export const field = (app: App, label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })

export const submitButton = (app: App, within = app.screen) => within.locator('button[aria-busy]')

/** Types into the fields of those labels, in order, and leaves each. */
export async function fill(app: App, values: Record<string, string>) {
  for (const [label, text] of Object.entries(values)) {
    await field(app, label).fill(text)
    await field(app, label).blur()
  }
}

/** Fills in the form that shows, by label, accepts its agreement if it has one, and sends it. */
export async function sendForm(app: App, values: Record<string, string>) {
  const form = app.screen.getByRole('form').filter({ visible: true })
  await form.waitFor()
  // Nobody can answer a captcha before its picture is there.
  for (const captcha of await form.getByLabel('换一张验证码').all()) await captcha.getByAltText('验证码图片').waitFor()
  for (const [label, text] of Object.entries(values)) await form.getByLabel(label, { exact: true }).fill(text)
  for (const agreement of await form.getByRole('checkbox', { checked: false }).all()) await agreement.click()
  // A docked button stands outside its form.
  await submitButton(app, form.or(app.screen.locator('.page-footer'))).click()
}

/** From the login page. */
export async function logInByCode(app: App, phone: string) {
  await app.at('mainLoginLogin')
  await app.tap('手机快捷登录')
  await app.at('mainLoginLogintel')
  await sendForm(app, { 手机号码: phone, 验证码: TEXTED_CODE })
}

/** Sets what one of the phone's services answers. */
export const phoneAnswers = (app: App, ...answer: [service: string, name: string, result: unknown]) =>
  app.page.evaluate((given) => window.phone.answer(...given), answer)

/** The names of the open pages, the shown one last. It waits for a closed one to slide out. */
export const openPages = (app: App) =>
  app.page
    .locator('.pages:not(.sliding)')
    .evaluate((stack) => [...stack.children].map((page) => page.getAttribute('data-page')))

export const storedToken = (app: App) => app.page.evaluate(() => localStorage.getItem('xcxautologin'))

export const shownQuery = (app: App) => Object.fromEntries(new URL(app.page.url()).searchParams)

/** What the shown page was handed by the one that opened it. */
export const shownGiven = (app: App): Promise<Given> => app.page.evaluate(() => history.state.given)

export const shownAddress = (app: App) => app.page.url().replace(app.url, '')

/** What the portal was last asked on a path, once it has been. */
export async function lastRequest(app: App, path: string) {
  await expect.poll(() => app.requests(path)).not.toHaveLength(0)
  return (await app.requests(path)).at(-1)!
}

/** An expectation that waits for the query of the latest request on a path. */
export const lastQuery = (app: App, path: string) => expect.poll(async () => (await app.requests(path)).at(-1)?.query)

/** The body of the latest post on that path, once there are `count`. */
export async function posted(app: App, path: string, count = 1) {
  await expect.poll(() => app.requests(path)).toHaveLength(count)
  return (await app.requests(path)).at(-1)!.body
}

/** The cards of a back-office list that hold that text. */
export const cardWith = (app: App, hasText: string) => app.screen.getByRole('article').filter({ hasText })

/** Taps a button of a card, and agrees to the question that it asks. */
export async function confirmOn(app: App, card: Locator, name: string | RegExp, question: string) {
  await card.getByRole('button', { name }).click()
  await app.sees(question)
  await app.answer('确定')
}
