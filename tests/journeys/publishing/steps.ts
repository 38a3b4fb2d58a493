import type { App } from '../../support/app'
import { field, submitButton } from '../../support/steps'

export type Path = 'sale' | 'rent'
export type Stored = Record<string, unknown> & { id: number; title: string }

export const form = (app: App) => app.screen.getByRole('form')
export const card = (app: App, title: string) => app.screen.getByRole('article').filter({ hasText: title }).first()
export const submit = (app: App) => submitButton(app).tap()

export async function pickCommunity(app: App, label: string, title: string) {
  await field(app, label).tap()
  await app.screen.getByRole('searchbox').fill(title)
  await app.screen.getByRole('dialog').getByText(title, { exact: true }).tap()
  await app.still()
}

/** Taps a button of a listing's card, and then an item of the action sheet that opens. */
export async function operate(app: App, title: string, button: string, item?: string) {
  await card(app, title).getByRole('button', { name: button }).tap()
  if (item) await app.page.locator('.van-action-sheet').getByRole('button', { name: item }).tap()
}

export async function search(app: App, keyword: string) {
  await app.screen.getByPlaceholder('请输入房源名称或关键词').fill(keyword)
  await app.tap('搜索')
}

/** Resolves to an account's listings as stored in the portal, the newest first. */
export async function stored(app: App, path: Path, account = 'agent'): Promise<Stored[]> {
  const listings = await app.read<Stored[]>(`admin/${path}/list?p=200`, account)
  // Remove the expiry date, because the portal calculates it for each request.
  return listings.map((listing) => ({ ...listing, date_valid: undefined }))
}
