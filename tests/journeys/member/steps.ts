import type { App } from '../../support/app'

export const IPHONE = { system: 'iOS 17' }

/** Fills in the form that shows, by label, accepts its agreement if it has one, and sends it. */
export async function sendForm(app: App, values: Record<string, string>) {
  const form = app.screen.getByRole('form').filter({ visible: true })
  await form.waitFor()
  for (const [label, text] of Object.entries(values)) await form.getByLabel(label, { exact: true }).fill(text)
  for (const agreement of await form.getByRole('checkbox', { checked: false }).all()) await agreement.click()
  await form.locator('button[aria-busy]').click()
}

/** From the login page. */
export async function logInByCode(app: App, phone: string) {
  await app.at('mainLoginLogin')
  await app.tap('手机快捷登录')
  await app.at('mainLoginLogintel')
  await sendForm(app, { 手机号码: phone, 验证码: '123456' })
}

/** Sets what one of the phone's services answers. */
export const phoneAnswers = (app: App, ...answer: [service: string, name: string, result: unknown]) =>
  app.page.evaluate((given) => window.phone.answer(...given), answer)

/** The names of the open pages, the shown one last. */
export const openPages = (app: App) =>
  app.page.locator('.page').evaluateAll((pages) => pages.map((page) => page.getAttribute('data-page')))

export const storedToken = (app: App) => app.page.evaluate(() => localStorage.getItem('xcxautologin'))

export const shownQuery = (app: App) => Object.fromEntries(new URL(app.page.url()).searchParams)
