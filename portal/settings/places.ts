/** The map of 澜江, the demo's invented city. Points are "lng,lat" in BD-09. */

export interface Place {
  id: number
  /** The id of its district or metro line. 0 for districts and lines themselves. */
  pid: number
  key: string
  title: string
  map: string
}

export const CITY = '澜江'

/** Returns the point so many kilometres east and north of the city's centre. */
export const pointAt = (east: number, north: number) =>
  `${(119.65 + east / 97).toFixed(6)},${(29.09 + north / 111).toFixed(6)}`

export const CENTRE = pointAt(0, 0)

type Spot = [title: string, east: number, north: number]

const place = (id: number, pid: number, [title, east, north]: Spot): Place => ({
  id,
  pid,
  key: String(id),
  title,
  map: pointAt(east, north),
})

const placesIn = (pid: number, spots: Spot[]) => spots.map((spot, index) => place(pid * 100 + index + 1, pid, spot))
const district = (id: number, spot: Spot, ...spots: Spot[]) => ({ ...place(id, 0, spot), nodes: placesIn(id, spots) })
const line = (id: number, title: string, ...spots: Spot[]) => ({
  ...place(id, 0, [title, 0, 0]),
  metros: placesIn(id, spots),
})

export const districts = [
  district(1, ['滨江区', 1, -3], ['江畔新城', 0, -3.5], ['滨江公园', 2, -2.5], ['长河', -1.2, -4.4], ['渡口', 3, -4]),
  district(2, ['城中区', 0, 0], ['市民广场', 0, 0.2], ['鼓楼', -1.3, 0.8], ['火车站', 1.4, 1.2]),
  district(3, ['云栖区', -5, 1], ['云栖湖', -5.5, 0], ['学府路', -4, 1.6], ['西山', -6.6, 2.4]),
  district(4, ['高新区', 5.5, 1], ['科技城', 5, 0.4], ['软件园', 6.6, 1.8], ['会展中心', 4, 2.2]),
  district(5, ['青山区', 0, 5], ['青山湖', -1, 5.6], ['奥体中心', 1.2, 4.4]),
  district(6, ['临港新区', 8, -5]),
]

export const quarters = districts.flatMap(({ nodes }) => nodes)

export const lines = [
  line(
    11,
    '1号线',
    ['云栖湖站', -5.4, 0.1],
    ['学府路站', -3.9, 1.4],
    ['鼓楼站', -1.3, 0.6],
    ['科技城站', 4.9, 0.5],
    ['软件园站', 6.5, 1.7],
  ),
  line(
    12,
    '2号线',
    ['青山湖站', -0.9, 5.4],
    ['奥体中心站', 1.1, 4.3],
    ['火车站', 1.4, 1.1],
    ['市民广场站', 0.1, 0],
    ['滨江公园站', 1.9, -2.4],
    ['江畔新城站', 0.1, -3.4],
  ),
  line(13, '3号线（在建）'),
]

export const stations = lines.flatMap(({ metros }) => metros)

/** Returns the district or quarter with this key. */
export const placeOf = (key: unknown): Place | undefined =>
  [...districts, ...quarters].find((place) => place.key === String(key))

/** Returns the district with this key, or the district of the quarter with this key. */
export function districtOf(key: unknown): Place | undefined {
  const place = placeOf(key)
  return place?.pid ? placeOf(place.pid) : place
}

/** For the `fields` of a list: filtering by district includes its quarters. */
export const byRegion = { region: ({ region }: { region?: unknown }) => [region, districtOf(region)?.key] }
