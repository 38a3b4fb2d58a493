import type { App, OpenOptions } from '../../support/app'
import { expect } from '../../support/journey'

export const card = (app: App, name: string) => app.screen.getByRole('link', { name, exact: true })
export const field = (app: App, label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })

/** From the member's home to the whole book. */
export async function openBook(app: App, options: OpenOptions) {
  await app.open('/main/index', options)
  await app.tap('累计客户')
  await app.at('mainCrmList')
}

export async function openClient(app: App, name: string, options: OpenOptions) {
  await openBook(app, options)
  await card(app, name).getByText(name).tap()
  await app.at('mainCrmDetail')
}

/** The body of the one post on that path. */
export async function posted(app: App, path: string) {
  await expect.poll(() => app.requests(path)).toHaveLength(1)
  return (await app.requests(path))[0]!.body
}

export const lastQuery = (app: App, path: string) => expect.poll(async () => (await app.requests(path)).at(-1)?.query)
