/*
 * Gives the client tests a common way in: openClient goes through openBook, so going back from a
 * client leads to the list.
 */
import type { App, OpenOptions } from '../../support/app'

export const card = (app: App, name: string) => app.screen.getByRole('article', { name, exact: true })

/** Opens the complete list of clients from the member's home. */
export async function openBook(app: App, options: OpenOptions) {
  await app.open('/main/index', options)
  await app.tap('累计客户')
  await app.at('mainCrmList')
}

export async function openClient(app: App, name: string, options: OpenOptions) {
  await openBook(app, options)
  // Taps the name itself, away from the card's buttons.
  await card(app, name).getByText(name).tap()
  await app.at('mainCrmDetail')
}
