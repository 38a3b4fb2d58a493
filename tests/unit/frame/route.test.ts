/*
 * Builds a finder from the app's route table with empty components and checks the name and query
 * it derives from addresses and location objects.
 */
import { expect, test } from 'vitest'
import { routeTable } from '@/router/routes'
import { routeFinder, type Location, type Query, type RouteRecord } from '@/runtime/route'

const find = routeFinder(
  Object.entries(routeTable).map(([name, row]) => ({ ...row, name, component: {} }) as RouteRecord),
)

// Query values come out as strings: the last of two `id`s wins, null becomes '', undefined is
// dropped, and the malformed `100%` is kept as it stands. What follows `#` is ignored, even a `?`.
test.each<[Location, string | undefined, Query?]>([
  ['/', 'indexIndex', {}],
  ['?from=push', 'indexIndex', { from: 'push' }],
  ['/login', 'mainLoginLogin', {}],
  ['/House/List/?search=%E6%98%A5+a&off=100%&bare', 'housesList', { search: '春 a', off: '100%', bare: '' }],
  ['house/detail?id=1&id=2&url=/a?b=c#top', 'housesDetail', { id: '2', url: '/a?b=c' }],
  ['/house/list#top?id=1', 'housesList', {}],
  [{ path: '/house/detail', query: { id: 1, none: null, left: undefined } }, 'housesDetail', { id: '1', none: '' }],
  [{ name: 'housesDetail', query: { id: 0 } }, 'housesDetail', { id: '0' }],
  ['/house/nothing', undefined],
  ['//house/list', undefined],
])('%j is the route %s', (location, name, query) => {
  const route = find(location)
  expect([route?.name, route?.query]).toStrictEqual([name, query])
})
