// @vitest-environment node
import { expect, test } from 'vitest'
import { routeTable } from '../../../src/router/routes'
import { tour } from '../../tour'

test('every page has a row in the tour', () => {
  const toured = new Set<string>(tour.map(({ route }) => route))
  // Compares names rather than counts, so a failure lists the pages without a row.
  expect(Object.keys(routeTable).filter((name) => !toured.has(name))).toEqual([])
})

test("no row of the tour expects the page's title, because an empty page shows it too", () => {
  // Text that is only a part of the title is caught too.
  expect(tour.filter(({ route, shows }) => routeTable[route].style.navigationBarTitleText.includes(shows))).toEqual([])
})
