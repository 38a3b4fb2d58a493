/** Draws the city's map: the tiles of the large maps, and the small maps. */
import { random, times } from '../core'
import { glyph } from '../pictures/icons'
import { box, circle, ellipse, line, path, rect, repeat, text, type Drawing } from '../pictures/svg'
import { CITY, lines, quarters } from '../settings/places'
import {
  BLOCK,
  GRID_TURN,
  isBuildable,
  isUrban,
  kmOf,
  kmOfWorld,
  lakes,
  parks,
  RIVER_WIDTH,
  riverAt,
  street,
  STREETS_OUT,
  turned,
  WORLD_KM,
  type Ground,
  type Km,
  type Street,
} from './geography'

const TILE = 256
const [GREEN, WATER] = ['#cfe9c8', '#b3d9f5']
const METRO_COLOURS = ['#e58a8a', '#7fa6e8']

/** Returns the visible part of the map, with helpers to draw it. */
function viewOf(centre: Km, zoom: number, width: number, height: number) {
  const perKm = (TILE * 2 ** zoom) / WORLD_KM
  const pixels = ([east, north]: Km) =>
    [width / 2 + (east - centre[0]) * perKm, height / 2 - (north - centre[1]) * perKm] as const
  /** The visible radius in kilometres, with a margin for labels whose position is outside. */
  const reach = (Math.hypot(width, height) / 2 + 50) / perKm

  /** Returns the visible streets, and one more on either side. */
  function streets(way: 'across' | 'along') {
    const middle = turned(centre, -GRID_TURN)[way === 'across' ? 0 : 1]
    const first = Math.max(Math.floor((middle - reach) / BLOCK) - 1, -STREETS_OUT)
    const last = Math.min(Math.ceil((middle + reach) / BLOCK) + 1, STREETS_OUT)
    return times(Math.max(last - first + 1, 0), (number) => street(way, first + number - 1))
  }

  return {
    centre,
    zoom,
    perKm,
    reach,
    pixels,
    across: streets('across'),
    along: streets('along'),
    /** Returns path data for a line through the points. */
    through: (points: Km[]) => `M${points.map((point) => pixels(point).map((value) => value.toFixed(1))).join('L')}`,
    /**
     * Returns a label with a white outline. Returns nothing for a label outside the drawing, because a drawing without
     * text can be sent as a bitmap.
     */
    word(point: Km, words: string, colour: string, { size = 10, turn = 0, down = 0, right = 0 } = {}) {
      const [left, y] = pixels(point)
      const x = left + right
      const room = (words.length * size) / 2 + down + 4
      if (x < -room || x > width + room || y < -room || y > height + room) return ''
      const style = `text-anchor="middle" stroke="#fff" stroke-width="2.5" stroke-linejoin="round" paint-order="stroke"`
      return text(x, y + down + size * 0.36, size, colour, words, `${style} transform="rotate(${turn} ${x} ${y})"`)
    },
  }
}

type View = ReturnType<typeof viewOf>

const onGrid = (east: number, north: number) => turned([east, north], GRID_TURN)

/** Returns all pairs of neighbouring streets. */
const gaps = (streets: Street[]) => streets.slice(1).map((next, index) => [streets[index]!, next] as const)

/** Draws the blocks between the streets, with their buildings when zoomed in. */
function blocks({ across, along, perKm, pixels, zoom }: View) {
  const shapes = { streets: '', blocks: '', gardens: '', buildings: '' }
  const rim = Math.max(perKm * 0.012, zoom < 13 ? 0.4 : 1)
  for (const [west, east] of gaps(across))
    for (const [south, north] of gaps(along)) {
      if (!isUrban(onGrid(west.offset, south.offset))) continue
      const [x, y] = [west.offset * perKm, -north.offset * perKm]
      const [w, h] = [east.offset * perKm - x, -south.offset * perKm - y]
      const dice = random(`block ${west.offset} ${south.offset}`)
      const isGarden = dice.chance(0.05)
      shapes.streets += box(x - rim, y - rim, w + 2 * rim, h + 2 * rim)
      shapes[isGarden ? 'gardens' : 'blocks'] += box(x + rim, y + rim, w - 2 * rim, h - 2 * rim)
      if (isGarden || zoom < 14) continue
      const [columns, rows] = zoom < 16 ? [2, 3] : [4, 7]
      const [lotW, lotH] = [(w * 0.84) / columns, (h * 0.84) / rows]
      shapes.buildings += repeat(columns * rows, (lot) => {
        const [left, top] = [x + w * 0.11 + (lot % columns) * lotW, y + h * 0.13 + Math.floor(lot / columns) * lotH]
        return dice.chance(0.8) ? box(left, top, (lotW * dice.int(55, 82)) / 100, (lotH * dice.int(38, 52)) / 100) : ''
      })
    }
  const drawn = [
    path(shapes.streets, '#fff'),
    path(shapes.blocks, '#f0f1ee'),
    path(shapes.gardens, GREEN),
    path(shapes.buildings, '#e3e5e4'),
  ]
  return `<g transform="translate(${pixels([0, 0])}) rotate(${-GRID_TURN})">${drawn.join('')}</g>`
}

/** Returns all street sections between two crossings. */
const stretches = ({ across, along }: View) => [
  ...across.flatMap((own) =>
    gaps(along).map(([from, to]) => ({ own, from, ends: [from, to].map(({ offset }) => onGrid(own.offset, offset)) })),
  ),
  ...along.flatMap((own) =>
    gaps(across).map(([from, to]) => ({ own, from, ends: [from, to].map(({ offset }) => onGrid(offset, own.offset)) })),
  ),
]

function roads(view: View, rank: Street['rank'], edge: string, fill: string, metres: number) {
  const width = Math.max((view.perKm * metres) / 1000, metres / 20)
  const d = stretches(view)
    .filter(({ own, ends }) => own.rank === rank && (rank === 'avenue' || ends.every(isUrban)))
    .map(({ ends }) => view.through(ends))
    .join('')
  return d && line(d, edge, width + 1.5) + line(d, fill, width)
}

function grounds({ pixels, perKm }: View, list: Ground[], colour: string, rim = 0) {
  const drawn = list.map(({ at, radii }) =>
    ellipse(...pixels(at), (radii[0] + rim) * perKm, (radii[1] + rim) * perKm, colour),
  )
  return drawn.join('')
}

function river({ centre, reach, through, perKm }: View) {
  const span = reach + RIVER_WIDTH
  const easts = times(61, (step) => centre[0] + ((step - 31) / 30) * span)
  const d = through(easts.map((east) => [east, riverAt(east)]))
  return line(d, GREEN, (RIVER_WIDTH + 0.18) * perKm) + line(d, WATER, RIVER_WIDTH * perKm)
}

const metroLines = lines
  .filter(({ metros }) => metros.length)
  .map(({ metros }, index) => ({
    colour: METRO_COLOURS[index]!,
    stops: metros.map(({ title, map }) => ({ title, at: kmOf(map) })),
  }))

function metro({ through, pixels, zoom }: View) {
  const size = zoom < 13 ? 2.5 : 4.5
  const drawn = metroLines.flatMap(({ colour, stops }) => [
    line(through(stops.map(({ at }) => at)), colour, size * 0.55),
    ...stops.map(({ at }) => circle(...pixels(at), size, colour) + circle(...pixels(at), size * 0.6, '#fff')),
  ])
  return drawn.join('')
}

/** Draws the names beside the stations, so that a marker on a station does not cover its name. */
function stationNames({ word, zoom }: View) {
  if (zoom < 14) return ''
  const stops = metroLines.flatMap(({ stops }) => stops)
  const size = 12
  return stops
    .map(({ at, title }) => word(at, title, '#2f57a8', { size, down: 5, right: 12 + (title.length * size) / 2 }))
    .join('')
}

/** Draws a street's name on the sections that follow a larger street, and on more of them when zoomed in. */
function streetNames(view: View) {
  const named = stretches(view).filter(({ own, from }) =>
    view.zoom < 16 ? own.rank !== 'lane' && from.rank === 'avenue' : from.rank !== 'lane',
  )
  const drawn = named.map(({ own, ends: [a = [0, 0], b = a] }) => {
    const middle: Km = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]
    const turn = (Math.abs(a[0] - b[0]) < Math.abs(a[1] - b[1]) ? 90 : 0) - GRID_TURN
    const colour = own.rank === 'avenue' ? '#a07e33' : '#8a93a3'
    return isUrban(middle) && isBuildable(middle) ? view.word(middle, own.title, colour, { turn }) : ''
  })
  return drawn.join('')
}

function names(view: View) {
  const { word, zoom } = view
  if (zoom < 12) return word([0, 0], `${CITY}市`, '#5d6679', { size: 14 })
  const drawn = [
    ...parks.map(({ at, title }) => word(at, title, '#5c9a58')),
    ...lakes.map(({ at, title }) => word(at, title, '#5e9ccb')),
    ...[-9.5, -3, 2.6, 9].map((east) => word([east, riverAt(east)], [...CITY].join('　'), '#5e9ccb', { size: 11 })),
    ...(zoom === 13 ? quarters.map(({ map, title }) => word(kmOf(map), title, '#6f788a', { size: 11, down: 16 })) : []),
  ]
  return drawn.join('') + (zoom < 14 ? '' : streetNames(view)) + stationNames(view)
}

function streetMap(centre: Km, zoom: number, width: number, height: number): Drawing {
  const view = viewOf(centre, zoom, width, height)
  const body = [
    rect(0, 0, width, height, '#eef2ea'),
    blocks(view),
    zoom < 13 ? '' : roads(view, 'road', '#dde0e5', '#fff', 40),
    grounds(view, parks, GREEN),
    river(view),
    grounds(view, lakes, GREEN, 0.08),
    roads(view, 'avenue', '#f1d493', '#ffedbd', 52),
    grounds(view, lakes, WATER),
    zoom < 11 ? '' : metro(view),
    names(view),
  ]
  return { width, height, body: body.join('') }
}

/** Draws the tile in column `x` and row `y`. The world has 2 to the power of `zoom` columns and rows. */
export const tile = (zoom: number, x: number, y: number) =>
  streetMap(kmOfWorld((x + 0.5) / 2 ** zoom, (y + 0.5) / 2 ** zoom), zoom, TILE, TILE)

/** Draws the surroundings of a stored point, with a pin on the point. */
export function pinnedMap(map: string, zoom: number, width: number, height: number): Drawing {
  const drawing = streetMap(kmOf(map), zoom, width, height)
  return { ...drawing, body: drawing.body + glyph('map-pin', width / 2 - 16, height / 2 - 30, 32, '#dd2222', true) }
}
