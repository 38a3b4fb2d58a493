import { addressOf } from '../../../portal/core/routes'
import type { App } from '../../support/app'

export type Path = 'sale' | 'rent'
export type Stored = Record<string, unknown> & { id: number; title: string }

export const form = (app: App) => app.screen.getByRole('form')
export const field = (app: App, label: string) => form(app).getByLabel(label, { exact: true })
export const card = (app: App, title: string) => app.screen.getByRole('article').filter({ hasText: title }).first()
export const submit = (app: App) => app.screen.locator('button[aria-busy]').tap()

/** Types into the fields of those labels, in order. */
export async function fill(app: App, values: Record<string, string>) {
  for (const [label, text] of Object.entries(values)) {
    await field(app, label).fill(text)
    await field(app, label).blur()
  }
}

export async function pickCommunity(app: App, label: string, title: string) {
  await field(app, label).tap()
  await app.screen.getByRole('searchbox').fill(title)
  await app.screen.getByRole('dialog').getByText(title, { exact: true }).tap()
  await app.still()
}

/** Taps a button of a listing's card, and then an item of its sheet. */
export async function operate(app: App, title: string, button: string, item?: string) {
  await card(app, title).getByRole('button', { name: button }).tap()
  if (item) await app.page.locator('.van-action-sheet').getByRole('button', { name: item }).tap()
}

export async function search(app: App, keyword: string) {
  await app.screen.getByPlaceholder('请输入房源名称或关键词').fill(keyword)
  await app.tap('搜索')
}

/** An account's listings as the portal keeps them, the newest first. */
export async function stored(app: App, path: Path, account = 'agent'): Promise<Stored[]> {
  const headers = { authorization: `Bearer demo-${account}` }
  const answer = await fetch(`${app.url}${addressOf(`admin/${path}/list`)}?p=200`, { headers })
  // The end of the time on the shelf is counted from each request.
  return (await answer.json()).data.map((listing: Stored) => ({ ...listing, date_valid: undefined }))
}
