/** The surroundings of all buildings: sky, distant skyline, lawn and trees. */
import type { Random } from '../core'
import { box, circle, dot, path, rect, repeat, wash } from './svg'

const SKIES = [
  ['#cde5f7', '#eff7fc'],
  ['#f9c9a4', '#fdeedd'],
  ['#d3eedd', '#f1faf3'],
  ['#cdd3f3', '#f1eefa'],
  ['#b9dcf5', '#e9f4fc'],
  ['#f8d5d8', '#fdf2ec'],
  ['#c8e8ec', '#fbf6e6'],
] as const

/** The colours of the lit and the shaded side of a building. */
type Facade = readonly [front: string, side: string]

export const FACADES: readonly Facade[] = [
  ['#f0dccd', '#d5b7a1'],
  ['#e9eef5', '#c2cedd'],
  ['#f2e9dc', '#d5c6b0'],
  ['#dfe9e1', '#b5cabb'],
  ['#ecd0c2', '#cda793'],
  ['#f6f1ea', '#d3ccc4'],
]

export const GLASS = '#8aa2bf'
export const PALE_GLASS = '#b3c6db'
export const LAMP = '#ffe6a3'

/**
 * `ground` is the height of the horizon, from which sun, clouds and houses are measured upwards.
 * The houses share one translucent path, so where they overlap the colour does not get darker.
 */
export function backdrop(dice: Random, width: number, height: number, ground: number) {
  const [top, bottom] = dice.pick(SKIES)
  const cloud = (x: number, y: number) => rect(x, y, 58, 13, '#fff', 6.5) + rect(x + 13, y - 9, 28, 18, '#fff', 9)
  return (
    wash(width, height, top, bottom) +
    circle(dice.int(50, width - 50), ground - dice.int(170, 215), dice.int(17, 24), '#ffffffcc') +
    `<g opacity=".55">${repeat(dice.int(0, 2), () => cloud(dice.int(0, width - 60), ground - dice.int(160, 230)))}</g>` +
    path(
      repeat(Math.ceil(width / 44), (index) => {
        const tall = dice.int(45, 130)
        return box(index * 44 + dice.int(-8, 8), ground - tall, dice.int(26, 42), tall)
      }),
      '#9fb3cc47',
    )
  )
}

export const lawn = (width: number, height: number, ground: number) =>
  rect(0, ground, width, height - ground, '#a9cb9e')

export const street = (width: number, height: number, ground: number) =>
  rect(0, ground, width, height - ground, '#c3c9d2') +
  rect(0, ground, width, 10, '#e2e4e8') +
  path(
    repeat(Math.ceil(width / 56), (index) => box(10 + index * 56, ground + 27, 28, 3)),
    '#fff',
  )

/**
 * Each green is one layer over the last. A width of 375 gives four bushes per green, twelve in
 * all, centred close to the horizon so that they hide the foot of the buildings.
 */
export const bushes = (dice: Random, width: number, ground: number) =>
  ['#93bf8b', '#7db07a', '#69a26d']
    .map((green) =>
      path(
        repeat(Math.round(width / 90), () => dot(dice.int(0, width), ground + dice.int(-5, 7), dice.int(8, 16))),
        green,
      ),
    )
    .join('')

/**
 * `size` is the radius of the larger crown. With 20 the trunk is 26 high and the top of the tree
 * lies 56 above the ground.
 */
export const tree = (x: number, ground: number, size: number) =>
  rect(x - 2, ground - size * 1.3, 4, size * 1.3, '#a58a72') +
  circle(x, ground - size * 1.8, size, '#7db07a') +
  circle(x + size * 0.45, ground - size * 1.45, size * 0.68, '#69a26d')

/**
 * `x` is the left end and the body is 70 wide and 35 high, measured up from the ground. The wheels
 * come last, to cover its lower edge.
 */
export const car = (x: number, ground: number, colour: string) =>
  path(`M${x} ${ground - 6}v-9q0-6 7-7l9-13h30l12 13q12 1 12 9v7z`, colour) +
  path(`M${x + 13} ${ground - 22}l6-9h11v9zm20 0v-9h11l8 9z`, '#eaf3fb') +
  path(dot(x + 16, ground - 6, 7) + dot(x + 55, ground - 6, 7), '#4b5668')

/** A grid of windows, some of them lit. */
export function windows(dice: Random, x: number, y: number, width: number, columns: number, rows: number, storey = 17) {
  // Panes are gathered by colour, so a grid of any size needs only three paths.
  const panes = { [GLASS]: '', [PALE_GLASS]: '', [LAMP]: '' }
  const step = width / columns
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      // The second roll happens only if the first fails, so about 14% are lit, 30% pale (0.35 of
      // the other 86%) and 56% dark.
      const colour = dice.chance(0.14) ? LAMP : dice.chance(0.35) ? PALE_GLASS : GLASS
      // The pane takes the middle 60% of its column, with a fifth left free on either side.
      panes[colour] += box(x + (column + 0.2) * step, y + row * storey, step * 0.6, storey * 0.56)
    }
  return Object.entries(panes)
    .map(([colour, shapes]) => path(shapes, colour))
    .join('')
}

/**
 * The front takes 80% of the width and the shaded side the rest. Rows of windows follow from the
 * height: 125 gives floor(103 / 17) = 6, the last ending about 18 above the ground.
 */
export function tower(dice: Random, x: number, ground: number, width: number, height: number, [front, side]: Facade) {
  const top = ground - height
  const face = width * 0.8
  // The roof box spans 12 to 3 above the top, so it overlaps the ledge, which starts at 4, and no
  // gap shows.
  const crown = dice.chance(0.4) ? box(x + face * 0.25, top - 12, face * 0.45, 9) : ''
  return (
    rect(x, top, face, height, front) +
    path(box(x + face, top, width - face, height) + box(x - 2, top - 4, width + 4, 5) + crown, side) +
    windows(
      dice,
      x + 4,
      top + 12,
      face - 8,
      width > 100 ? dice.int(4, 5) : dice.int(3, 4),
      Math.floor((height - 22) / 17),
    )
  )
}

/** A row of towers that fills the space between `left` and `right`. */
export function towers(dice: Random, left: number, right: number, ground: number, count: number) {
  // Picked once, outside the loop, so that the towers of a row match.
  const facade = dice.pick(FACADES)
  // A tower is at least 12 narrower than its slot and shifted by at most 8, so neighbours do not
  // touch, even with ledges that stick out by 2. From 16 to 306 with three towers, a slot is about
  // 96.7.
  const slot = (right - left) / count
  return repeat(count, (index) =>
    tower(
      dice,
      left + index * slot + dice.int(2, 8),
      ground,
      Math.min(slot - dice.int(12, 20), 124),
      dice.int(125, 205),
      facade,
    ),
  )
}

/** Flat towers in one colour, for the background of a picture. */
export const skyline = (left: number, ground: number, count: number, colour: string) =>
  path(
    repeat(count, (index) => {
      // The heights repeat after six towers and need no dice, so the outline is the same in each
      // picture that uses it.
      const tall = [34, 58, 44, 72, 38, 52][index % 6]!
      return box(left + index * 26, ground - tall, 22, tall)
    }),
    colour,
  )
