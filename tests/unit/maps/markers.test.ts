/*
 * Checks that a map search turns the server's communities into callouts for the chosen kind.
 */
import { expect, test } from 'vitest'
import { searchRegion } from '@/components/v-map/kinds'
import { settle, standInServer, success } from '../../support/unit'

const region = { scale: 14, northeast: { longitude: 2, latitude: 2 }, southwest: { longitude: 1, latitude: 1 } }

test.each([
  ['sales', ['江畔 | 3套']],
  ['rents', ['江畔 | 1套', '书香 | 4套']],
] as const)('the map of %s shows communities with their number of listings', async (kind, callouts) => {
  const sent = standInServer()
  // The search has to start before its request can be answered, so the promise is awaited at the
  // end. 书香 has 0 sales and gets no marker there.
  const found = searchRegion(kind, region)
  await settle()
  const communities = [
    { id: 1, title: '江畔', map: '119.6,29.1', sales_on_count: 3, rents_on_count: 1 },
    { id: 2, title: '书香', map: '119.7,29.1', sales_on_count: 0, rents_on_count: 4 },
  ]
  await sent[0]!.answer({ ...success([]), communities })
  expect((await found).map(({ callout }) => callout)).toEqual(callouts)
})
