import { expect } from 'vitest'
import { cases } from '../../../portal/city/cases'
import type { Listing } from '../../../src/utils/listing'
import type { App, OpenOptions } from '../../support/app'

/** Opens the page of a listing in one of the demo's states, and gives the listing as a visitor gets it. */
export async function openListing<Market extends 'sale' | 'rent'>(
  app: App,
  market: Market,
  state: keyof (typeof cases)[Market],
  { query = '', ...options }: OpenOptions & { query?: string } = {},
): Promise<Listing> {
  const id = cases[market][state]
  await app.open(`/${market}/detail?id=${id}${query}`, options)
  await app.sees('免责声明')
  return (await (await fetch(`${app.url}/api/v1.0/${market}/get?id=${id}`)).json()).data
}

export const button = (app: App, name: string | RegExp) => app.screen.getByRole('button', { name, exact: true })

/** The query of the page that is shown. */
export const queryOf = (app: App) => Object.fromEntries(new URL(app.page.url()).searchParams)

/** What the portal was last asked on a path, once it has been. */
export async function lastRequest(app: App, path: string) {
  await expect.poll(() => app.requests(path)).not.toHaveLength(0)
  return (await app.requests(path)).at(-1)!
}
