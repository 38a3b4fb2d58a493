import type { Locator } from 'playwright-core'
import type { AccountName } from '../../../portal/city/users'
import type { App } from '../../support/app'

/** The first card that shows that text. */
export const card = (app: App, hasText: string | RegExp) =>
  app.screen.locator('.record-card').filter({ hasText }).first()

export const buttonOf = (row: Locator, name: string) => row.getByRole('button', { name, exact: true })

export const shows = (row: Locator, text: string) => row.getByText(text).first().waitFor()

/** Two taps, before the app has had time to draw anything. */
export const tapTwice = (target: Locator) =>
  target.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })

/** From that account's home to one of its entries. Of two "成交管理" the later is the one that settles. */
export async function enter(app: App, as: AccountName, entry: string) {
  await app.open('/main/index', { as })
  await app.text(entry, { exact: true }).last().click()
}
