/*
 * Runs each look from the scripts against the sale list and checks that the `GET sale/list`
 * request is among its lines.
 */
import { looks } from '../../../scripts/looks'
import { expect, test } from '../../support/journey'

for (const [situation, look] of Object.entries(looks))
  test(`npm run compare sees the requests of a page ${situation}`, async ({ app }) => {
    const lines = await look(app, { route: 'saleList', address: '/sale/list', shows: '' })
    expect(lines).toContainEqual(expect.stringMatching(/^GET sale\/list /))
  })
