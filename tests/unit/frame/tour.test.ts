// @vitest-environment node
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { routeTable } from '../../../src/router/routes'
import { tour } from '../../tour'

test('every page that has a view has a row in the tour', () => {
  const toured = new Set<string>(tour.map(({ route }) => route))
  const built = Object.entries(routeTable).filter(([, { view }]) => existsSync(`src/views${view}.vue`))
  expect(built.length).toBeGreaterThan(0)
  expect(built.map(([name]) => name).filter((name) => !toured.has(name))).toEqual([])
})

test("no row is content with its page's title, which an empty page shows too", () => {
  expect(tour.filter(({ route, shows }) => routeTable[route].style.navigationBarTitleText.includes(shows))).toEqual([])
})
