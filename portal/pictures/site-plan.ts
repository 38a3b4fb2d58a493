/** A whole project: from above for its sand table, and in portrait format for its online selection. */
import type { Random } from '../core'
import { backdrop, bushes, FACADES, lawn, tower, towers, tree } from './scenery'
import { type Drawing, ellipse, line, place, rect, repeat } from './svg'

const [WIDTH, HEIGHT] = [460, 345]
/** The scale of the site plan, so that a phone shows a few towers at a time. */
const SCALE = 0.8

/** The centre of each tower's roof, and the tower's height, from the back row to the front. */
const TOWERS = [
  [85, 62, 80],
  [225, 42, 92],
  [368, 60, 80],
  [72, 196, 80],
  [392, 192, 84],
  [236, 236, 54],
] as const

/** The position of the marker for each roof, in pixels of the final picture. That is twice as large. */
export const SEATS = TOWERS.map(([x, y]) => [Math.round(x * SCALE * 2) - 22, Math.round(y * SCALE * 2) - 32])

export function site(dice: Random): Drawing {
  const facade = dice.pick(FACADES)
  const walk = 'M40 162Q230 128 420 160Q452 230 420 300Q230 316 40 300Q8 230 40 162M150 148V20M304 146V20M150 308V345'
  const grove = (y: number) =>
    repeat(15, (index) => place(index * 32 + dice.int(0, 14), y + dice.int(-4, 4), 0.5, tree(0, 0, dice.int(9, 14))))
  const body = [
    rect(0, 0, WIDTH, HEIGHT, '#c4dfb6'),
    rect(0, HEIGHT - 16, WIDTH, 16, '#c3c9d2'),
    line(walk, '#f3ecdf', 9),
    ellipse(232, 188, 84, 27, '#f3ecdf'),
    ellipse(232, 188, 77, 22, '#a9d6f2'),
    grove(22),
    ...TOWERS.map(
      ([x, y, tall]) =>
        ellipse(x + 8, y + tall, 46, 7, '#00000014') +
        place(x - 34, y + tall, 0.5, tower(dice, 0, 0, 136, tall * 2, facade)),
    ),
    ...[132, 160, 300, 328].map((x) => place(x, dice.int(215, 275), 0.6, tree(0, 0, dice.int(11, 16)))),
    grove(324),
  ]
  return { width: WIDTH * SCALE, height: HEIGHT * SCALE, body: place(0, 0, SCALE, body.join('')) }
}

/** A full-screen background. */
export function tall(dice: Random): Drawing {
  const [width, height, ground] = [375, 812, 600]
  const body = [
    backdrop(dice, width, height, ground),
    place(0, ground * -0.7, 1.7, towers(dice, 8, 220, ground, 2)),
    lawn(width, height, ground),
    bushes(dice, width, ground),
  ]
  return { width, height, body: body.join('') }
}
