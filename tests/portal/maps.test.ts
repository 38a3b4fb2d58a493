/*
 * Checks that the map endpoints and the generated city agree on where things are. The tests share
 * one portal because they just read from it. Rectangles are written as two opposite corners with
 * longitude first, whereas the location of a circle search has latitude first.
 */
import { expect, test } from 'vitest'
import { communities } from '../../portal/city/communities'
import { isWater, kmOf } from '../../portal/city/geography'
import { houses } from '../../portal/city/houses'
import { schools } from '../../portal/city/schools'
import { locationTransfer } from '../../src/utils/geo'
import { openPortal } from '../support/portal'

const portal = openPortal()
const wholeCity = 'wr:120,29.5|119,28.5'

// The expected list is made from the answer itself, filtered and sorted, so it is equal just when
// the answer was already in order and within 1000 metres. The name check fails on an empty answer.
test('places around a point come nearest first, within the radius', async () => {
  const query = { query: '教育', location: '29.09,119.65', radius: 1000 }
  const { data } = await portal.get<{ name: string; detail_info: { distance: number } }[]>('map/circle', query)
  const distances = data.map((place) => place.detail_info.distance)
  expect(data[0]?.name).toMatch(/学|幼儿园/)
  expect(distances).toEqual(distances.filter((metres) => metres <= 1000).toSorted((a, b) => a - b))
})

test('the map search counts by district from afar, and names the communities from near', async () => {
  const afar = await portal.get<{ count: number }[]>('map/list', {
    map: wholeCity,
    object_type: 'rents',
    is_load_region: 1,
  })
  const near = await portal.get<unknown[]>('map/list', { map: wholeCity, object_type: 'rents', is_load_region: 0 })
  // The district counts must add up to the number of single homes, so none is lost or counted
  // twice.
  expect(afar.data.reduce((sum, { count }) => sum + count, 0)).toBe(near.data.length)
  expect(near.communities?.[0]).toMatchObject({ rents_on_count: expect.any(Number), map: expect.any(String) })
  expect((await portal.get('map/list', { map: 'wr:2,2|1,1', object_type: 'houses' })).data).toEqual([])
})

// The stored position is converted as the site does it before drawing. The rectangle reaches about
// 22 metres north and south of that point, so a search in unconverted coordinates could miss the
// house.
test('a rectangle finds what the map draws inside it', async () => {
  const { data: house } = await portal.get<{ map: string }>('houses/get', { id: 1 })
  const { longitude: x, latitude: y } = locationTransfer(house.map)!
  const map = `wr:${x + 0.0002},${y + 0.0002}|${x - 0.0002},${y - 0.0002}`
  expect((await portal.get('map/list', { map, object_type: 'houses' })).data).toContainEqual(
    expect.objectContaining({ id: 1 }),
  )
})

test('nothing is built in the water', () => {
  const db = { memory: new Map() }
  const built = [...houses.all(db), ...communities.all(db), ...schools.all(db)]
  // Places without a position are skipped, and a failure lists the misplaced ones.
  expect(built.filter(({ map }) => map && isWater(kmOf(map)))).toEqual([])
})
