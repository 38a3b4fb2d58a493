/**
 * The geography of the demo city: river, lakes, parks and street grid. Positions are in kilometres east and north of
 * the centre.
 */
import gcoord from 'gcoord'
import { random } from '../core'
import { CENTRE, districts, quarters } from '../settings/places'

export type Km = readonly [east: number, north: number]

const numbersOf = (text: string) => text.split(',').map(Number) as [number, number]

/**
 * Converts a point "lng,lat" from the coordinates of the maps (GCJ-02) to those of the records (BD-09). `asDrawn` does
 * the opposite.
 */
export const asStored = (drawn: string) =>
  gcoord
    .transform(numbersOf(drawn), gcoord.GCJ02, gcoord.BD09)
    .map((degrees) => degrees.toFixed(6))
    .join(',')
const asDrawn = (stored: string) => gcoord.transform(numbersOf(stored), gcoord.BD09, gcoord.GCJ02)

const RADIANS = Math.PI / 180

/** Returns the position of a stored point on the square world map of the tiles, from 0 to 1 in both directions. */
function onWorld(map: string) {
  const [lng, lat] = asDrawn(map)
  return [lng / 360 + 0.5, 0.5 - Math.asinh(Math.tan(lat * RADIANS)) / (2 * Math.PI)] as const
}

const [CENTRE_X, CENTRE_Y] = onWorld(CENTRE)

/** The width of the world map in kilometres, at the latitude of the city. */
export const WORLD_KM = 40_075 * Math.cos(asDrawn(CENTRE)[1] * RADIANS)

export const kmOfWorld = (x: number, y: number): Km => [(x - CENTRE_X) * WORLD_KM, (CENTRE_Y - y) * WORLD_KM]
export const kmOf = (map: string) => kmOfWorld(...onWorld(map))

const apart = (a: Km, b: Km) => Math.hypot(a[0] - b[0], a[1] - b[1])

export const RIVER_WIDTH = 0.42

/** Returns the position of the river's middle: kilometres north, for kilometres east. */
export const riverAt = (east: number) =>
  -2.55 + 1.3 * Math.cos((east - 3) / 3.1) * Math.exp(-(((east - 3) / 14) ** 2)) + 0.3 * Math.sin(east / 9)

/** An oval lake or park. `radii` are half its width and half its height. */
export interface Ground {
  title: string
  at: Km
  radii: Km
}

export const lakes: Ground[] = [
  { title: '云栖湖', at: [-7.2, -0.5], radii: [0.9, 0.65] },
  { title: '青山湖', at: [-2.6, 6.5], radii: [0.8, 0.55] },
]

export const parks: Ground[] = [
  { title: '中央公园', at: [-0.3, 2.3], radii: [0.75, 0.55] },
  { title: '滨江公园', at: [3.6, -2.1], radii: [0.8, 0.5] },
  { title: '西山森林公园', at: [-8.8, 3.9], radii: [1.5, 1.2] },
  { title: '青山风景区', at: [0.6, 8.2], radii: [2.3, 1.3] },
  { title: '科创公园', at: [7, -0.2], radii: [0.6, 0.5] },
  { title: '长河湿地', at: [-3.2, -4.6], radii: [0.8, 0.55] },
]

const covers = ({ at, radii }: Ground, [east, north]: Km) =>
  Math.hypot((east - at[0]) / radii[0], (north - at[1]) / radii[1]) < 1

export const isWater = (point: Km) =>
  Math.abs(point[1] - riverAt(point[0])) < RIVER_WIDTH * 0.6 || lakes.some((lake) => covers(lake, point))

/** Whether a point is outside of water and parks. */
export const isBuildable = (point: Km) => !isWater(point) && !parks.some((park) => covers(park, point))

const hearts = [...districts, ...quarters].map(({ map }) => kmOf(map))

export const isUrban = (point: Km) => hearts.some((heart) => apart(heart, point) < 2.9)

/** The rotation of the street grid, in degrees. */
export const GRID_TURN = 9
export const BLOCK = 0.45
/** The highest street number in both directions. The lowest is the same number, but negative. */
export const STREETS_OUT = 36

/** Rotates a point around the centre: `GRID_TURN` converts from the street grid to the compass, `-GRID_TURN` back. */
export function turned([east, north]: Km, degrees: number): Km {
  const [sin, cos] = [Math.sin(degrees * RADIANS), Math.cos(degrees * RADIANS)]
  return [east * cos - north * sin, east * sin + north * cos]
}

const NAMES = {
  across: '中山 春晓 望江 梧桐 文华 朝阳 青年 海棠 锦绣 建设 环湖 科园 长河 桂花 人民 解放 迎宾'.split(' '),
  along: '滨江 云栖 学府 鼓楼 青山 和平 书香 枫林 紫藤 创智 奥体 会展 荷塘 听涛 竹溪 翰林 金桂'.split(' '),
}

/**
 * Generates a street by its number. "across" streets run north, "along" streets run east. `offset` is the position on
 * the grid.
 */
export function street(way: keyof typeof NAMES, number: number) {
  const rank = number % 8 === 2 || number % 8 === -6 ? 'avenue' : number % 2 ? 'lane' : 'road'
  return {
    rank,
    title: NAMES[way].at(number % NAMES[way].length) + { avenue: '大道', road: '路', lane: '街' }[rank],
    offset: (number + random(`street ${way} ${number}`).int(-18, 18) / 100) * BLOCK,
  } as const
}

export type Street = ReturnType<typeof street>

/** Returns the nearest street that runs east. */
export const streetNear = (point: Km) => street('along', Math.round(turned(point, -GRID_TURN)[1] / BLOCK))
