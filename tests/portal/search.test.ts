/*
 * Checks that the counts for a keyword equal the totals of the lists for the same query, although
 * keys and paths differ: `house_count` belongs to `houses/list`.
 */
import { expect, test } from 'vitest'
import { openPortal } from '../support/portal'

test('the counts of a keyword are those of the lists', async () => {
  const portal = openPortal()
  const query = { title: 'lk:滨江' }
  const { data } = await portal.get('search/count-with-title', query)
  const lists = { house: 'houses', sale: 'sale', rent: 'rent', community: 'community', news: 'news' }
  for (const [kind, path] of Object.entries(lists)) {
    expect(data).toHaveProperty(`${kind}_count`, (await portal.get(`${path}/list`, query)).meta?.total)
  }
})
