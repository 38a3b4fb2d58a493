import type { App } from '../../support/app'
import { button, fill, submitButton } from '../../support/steps'

export const card = (app: App, text: string) => app.screen.getByRole('article').filter({ hasText: text }).first()

export const buttonOf = (app: App, text: string, name: string) =>
  card(app, text).getByRole('button', { name, exact: true })

/** Taps a button of a card, and then an item of the action sheet that opens. */
export async function operate(app: App, text: string, name: string, item?: string) {
  await buttonOf(app, text, name).tap()
  if (item) await app.page.locator('.van-action-sheet').getByRole('button', { name: item }).tap()
}

/** Fills in the page's form by label, and submits it. */
export async function send(app: App, values: Record<string, string> = {}) {
  await fill(app, values)
  await submitButton(app).tap()
}

/** Orders with the page's button, pays from the balance, and waits for the return to the page `opener`. */
export async function buy(app: App, order: string, opener: string) {
  await button(app, order).last().tap()
  await app.at('mainPayPay')
  await app.screen.getByRole('radio').first().tap()
  await app.tap('立即支付')
  await app.at(opener)
}
