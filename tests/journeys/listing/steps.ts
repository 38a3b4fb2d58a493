import { cases } from '../../../portal/city/cases'
import type { Listing } from '../../../src/utils/listing'
import type { App, OpenOptions } from '../../support/app'

/** Opens the page of one of the demo's listings. Resolves to the record that visitors get. */
export async function openListing<Market extends 'sale' | 'rent'>(
  app: App,
  market: Market,
  state: keyof (typeof cases)[Market],
  { query = '', ...options }: OpenOptions & { query?: string } = {},
): Promise<Listing> {
  const id = cases[market][state]
  await app.open(`/${market}/detail?id=${id}${query}`, options)
  await app.sees('免责声明')
  return app.read<Listing>(`${market}/get?id=${id}`)
}
