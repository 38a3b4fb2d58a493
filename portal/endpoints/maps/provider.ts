/** The demo's map provider: tiles, small maps, and the search for places around a point. */
import type { AroundPlaceRecord } from '@/api/records/map'
import { asStored, isBuildable, kmOf, streetNear } from '../../city/geography'
import { schools } from '../../city/schools'
import { pinnedMap, tile } from '../../city/street-map'
import { distance, random, refuse, times, type Context, type Db, type Endpoints } from '../../core'
import { answerDrawing } from '../../pictures'
import { asBitmap } from '../../pictures/bitmap'
import { lines } from '../../settings/places'

interface Amenity {
  name: string
  address?: string
  map?: string
}

const stations = lines.flatMap((line) =>
  line.metros.map(({ title, map }) => ({ name: title, address: `地铁${line.title}`, map })),
)

const schoolsOf = (db: Db) =>
  schools.all(db).flatMap(({ title, address, map }) => (map ? { name: title, address, map } : []))

/** The results for a search word: kinds of places that are all over the city, and named places such as stations. */
const AMENITIES: [word: RegExp, kinds: string[], named?: (db: Db) => Amenity[]][] = [
  [/地铁/, [], () => stations],
  [/公交/, ['公交站', '口公交站']],
  [/交通/, ['公交站', '口公交站', '停车场'], () => stations],
  [/教育|学/, ['幼儿园', '小学', '双语幼儿园'], schoolsOf],
  [/医/, ['社区医院', '大药房', '口腔门诊']],
  [/商|购物/, ['购物中心', '生鲜超市', '菜市场']],
  [/餐/, ['小馆', '面馆', '咖啡']],
]

/** The size of a grid square in degrees. Each square always has the same place of each sort. */
const SQUARE = 0.007

function scattered(kinds: string[], lng: number, lat: number): Amenity[] {
  const near = (degrees: number) => times(7, (step) => Math.floor(degrees / SQUARE) + step - 4)
  const squares = kinds.length ? near(lng).flatMap((column) => near(lat).map((row) => [column, row])) : []
  return squares.flatMap((square) => {
    const dice = random(`${kinds} ${square}`)
    const map = square.map((index) => ((index + dice.next()) * SQUARE).toFixed(6)).join(',')
    const { title } = streetNear(kmOf(map))
    return isBuildable(kmOf(map))
      ? { name: title + dice.pick(kinds), address: `${title}${dice.int(1, 300)}号`, map }
      : []
  })
}

/** Returns the ten nearest places. In `location`, the latitude comes first. */
function placesAround(context: Context): AroundPlaceRecord[] {
  const { location = '', query: word = '', radius } = context.query
  const given = location.split(',').reverse().join(',')
  if (!/^[\d.]+,[\d.]+$/.test(given)) refuse('坐标不能为空')
  // The surroundings page sends no radius, and its point is in the coordinates of the map.
  const centre = radius ? given : asStored(given)
  const [lng = 0, lat = 0] = centre.split(',').map(Number)
  const [, kinds = [word], named] = AMENITIES.find(([words]) => words.test(word)) ?? []

  return [...(named?.(context) ?? []), ...scattered(kinds, lng, lat)]
    .map(({ map = '', ...place }) => {
      const [lng = 0, lat = 0] = map.split(',').map(Number)
      return { ...place, location: { lng, lat }, detail_info: { distance: Math.round(distance(centre, map)) } }
    })
    .filter((place) => place.detail_info.distance <= (Number(radius) || 2000))
    .sort((a, b) => a.detail_info.distance - b.detail_info.distance)
    .slice(0, 10)
}

const within = (text: string | undefined, least: number, most: number) =>
  Math.min(Math.max(Number(text) || least, least), most)

function staticMap({ query: { center = '', zoom, width, height } }: Context) {
  if (!/^[\d.]+,[\d.]+$/.test(center)) refuse('坐标不能为空')
  return answerDrawing(pinnedMap(center, within(zoom, 3, 19), within(width, 50, 1024), within(height, 50, 1024)))
}

function mapTile({ url, request }: Context) {
  const [, zoom, x, y] = /^\/tiles\/(\d\d?)\/(\d+)\/(\d+)\.png$/.exec(url.pathname) ?? refuse('没有这块地图')
  return asBitmap(answerDrawing(tile(Number(zoom), Number(x), Number(y))), request)
}

export const mapProvider: Endpoints = {
  'GET map/circle': placesAround,
  'GET /staticimage/v2': staticMap,
  'GET /tiles/*': mapTile,
}
