import type { Locator } from 'playwright-core'
import type { AccountName } from '../../../portal/city/users'
import type { App } from '../../support/app'

/** The first card with this text. */
export const card = (app: App, hasText: string | RegExp) =>
  app.screen.locator('.record-card').filter({ hasText }).first()

export const buttonOf = (row: Locator, name: string) => row.getByRole('button', { name, exact: true })

export const shows = (row: Locator, text: string) => row.getByText(text).first().waitFor()

/** Taps twice, before the app can render anything in between. */
export const tapTwice = (target: Locator) =>
  target.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })

/** Opens an entry of the member's home. Of two "成交管理" it opens the second, where commissions are settled. */
export async function enter(app: App, as: AccountName, entry: string) {
  await app.open('/main/index', { as })
  await app.text(entry, { exact: true }).last().click()
}
