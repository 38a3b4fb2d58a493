/** Buildings from the outside, each 400 × 300. */
import type { Random } from '../core'
import {
  backdrop,
  bushes,
  car,
  FACADES,
  GLASS,
  LAMP,
  lawn,
  PALE_GLASS,
  street,
  tower,
  towers,
  tree,
  windows,
} from './scenery'
import { BOLD, box, circle, dot, type Drawing, line, path, rect, repeat, text } from './svg'

/**
 * The y at which buildings stand. SVG's y grows downwards, so a height is subtracted from it to
 * get a top. Several paths below write 258 themselves, so changing only this constant would tear
 * walls from their roofs and doors.
 */
const GROUND = 258
const ACCENTS = ['#e07a6b', '#6c9fd1', '#e6ad5c', '#6fb39b', '#9a8fd0']
const ROOFS = ['#b9705f', '#6f8098', '#9a7b68', '#5f8a8b']

/**
 * The backdrop comes first in the string because SVG paints in document order and the building has
 * to cover it.
 */
const scene = (dice: Random, body: string): Drawing => ({
  width: 400,
  height: 300,
  body: backdrop(dice, 400, 300, GROUND) + body,
})
/**
 * The lawn and bushes follow the body, so they overlap the foot of the building. The body's dice
 * are thrown before this runs, then those of the bushes, then those of the backdrop; changing that
 * order changes what a seed draws.
 */
const inGreen = (dice: Random, body: string) => scene(dice, body + lawn(400, 300, GROUND) + bushes(dice, 400, GROUND))
/**
 * What is passed as `front` is painted after the street, so trees and vehicles stand before it
 * instead of being covered.
 */
const onStreet = (dice: Random, body: string, front = '') => scene(dice, body + street(400, 300, GROUND) + front)

/**
 * The repeated 3 weights the draw: with an even pick it comes up three times in five.
 */
export const house = (dice: Random) =>
  inGreen(dice, towers(dice, dice.int(20, 50), dice.int(355, 390), GROUND, dice.pick([2, 3, 3, 3, 4])))

/**
 * Everything hangs on `x`, the left edge of the front wall, and on `eaves`. The gable is 136 wide
 * with its ridge at x + 68, and the roof line reaches 10 past the wall on both sides.
 */
export function villa(dice: Random) {
  const [front, side] = dice.pick(FACADES)
  const roof = dice.pick(ROOFS)
  const x = dice.int(75, 110)
  const eaves = dice.int(128, 146)
  // The wing and the chimney come before the front wall, which hides the wing's first 16 units and
  // the chimney's foot. Windows and door come last to lie on the wall.
  return inGreen(
    dice,
    tree(x - 40, GROUND, dice.int(22, 30)) +
      tree(x + 255, GROUND, dice.int(20, 30)) +
      rect(x + 120, 190, 105, 68, side) +
      path(`M${x + 120} 162h92l24 30h-116z` + box(x + 96, eaves - 50, 14, 40), roof) +
      path(`M${x} 258V${eaves}l68-52 68 52V258z`, front) +
      line(`M${x - 10} ${eaves + 6}l78-60 78 60`, roof, 11) +
      circle(x + 68, eaves - 14, 10, PALE_GLASS) +
      windows(dice, x + 8, eaves + 14, 120, 3, 1, 48) +
      windows(dice, x + 142, 206, 76, 2, 1, 48) +
      rect(x + 18, 208, 46, 28, dice.pick([GLASS, LAMP])) +
      rect(x + 84, 204, 30, 54, roof, 2),
  )
}

export function office(dice: Random) {
  // One glass tower. The roof is flat for two of the three picks and otherwise climbs 18 to the
  // right. The front takes 72% of the width and the dark side the other 28%; the three upright
  // lines at steps of 18% cut the front into quarters.
  const block = (x: number, width: number, height: number) => {
    const [light, dark] = dice.pick([
      ['#a9c6e2', '#86a8cb'],
      ['#a8cfd2', '#82b0b7'],
      ['#b6c0dd', '#929fc6'],
    ] as const)
    const top = GROUND - height
    // One line every 15 units, leaving out the last so that none falls close to the ground: a
    // height of 120 gives 7 lines, the lowest 15 above it.
    const grid = repeat(Math.floor(height / 15) - 1, (row) => `M${x} ${top + 15 * (row + 1)}h${width}`)
    return (
      path(`M${x} 258V${top}l${width} ${-dice.pick([0, 0, 18])}V258z`, light) +
      rect(x + width * 0.72, top, width * 0.28, height, dark) +
      path(`M${x} ${top + 90}l${width * 0.72}-60v32l${-width * 0.72} 60z`, '#ffffff40') +
      line(grid + repeat(3, (column) => `M${x + width * 0.18 * (column + 1)} ${top}V258`), '#ffffff80', 1.2)
    )
  }
  // The middle block is painted last of the three because their ranges can overlap: the left one
  // may end at 147 while the middle starts at 142, and the middle may end at 260 while the right
  // starts at 255.
  return onStreet(
    dice,
    block(dice.int(45, 65), 82, dice.int(120, 170)) +
      block(dice.int(255, 275), 84, dice.int(110, 175)) +
      block(dice.int(142, 156), 104, dice.int(185, 215)) +
      rect(95, 226, 210, 32, '#eef1f5') +
      path(
        repeat(7, (index) => box(104 + index * 28, 235, 23, 23)),
        GLASS,
      ),
    tree(dice.int(18, 40), 262, 16) + tree(dice.int(360, 384), 262, 16),
  )
}

export function shop(dice: Random) {
  const [front, side] = dice.pick(FACADES)
  // `unit` reads both lists at index 0 to 2 with `!`, so neither count may drop below the number
  // of units.
  const colours = dice.some(ACCENTS, 3)
  const names = dice.some(['咖啡', '花店', '书屋', '烘焙', '便利店', '茶饮', '面馆', '鲜果', '药房'], 3)
  const top = dice.int(62, 88)
  // The units start at 46, 151 and 256 and are 98 wide, so the last ends at 354, inside the wall's
  // right edge at 364.
  const unit = (index: number) => {
    const x = 46 + index * 105
    // Every second stripe of an awning of seven, each 14 wide. From 0 it gives four at places 0,
    // 2, 4 and 6; from 1 it gives three at 1, 3 and 5, which fill the gaps in white.
    const stripes = (first: number) =>
      repeat(4 - first, (n) => `M${x + (2 * n + first) * 14} 176h14v18a7 7 0 0 1-14 0z`)
    return (
      rect(x + 4, 190, 56, 56, dice.pick([PALE_GLASS, LAMP])) +
      rect(x + 66, 190, 28, 68, GLASS) +
      path(stripes(0), colours[index]!) +
      path(stripes(1), '#fff') +
      rect(x + 14, 148, 70, 22, '#fff', 4) +
      text(x + 49, 164, 13, colours[index]!, names[index]!, BOLD)
    )
  }
  return onStreet(
    dice,
    rect(36, top, 328, GROUND - top, front) +
      path(box(30, top - 7, 340, 9) + box(36, 138, 328, 4), side) +
      windows(dice, 44, top + 14, 312, dice.int(6, 8), 1, 50) +
      repeat(3, unit),
    tree(16, 262, 17) + tree(384, 262, 15),
  )
}

/**
 * A row of doors 52 wide that reach down to the ground. `step` runs from one left edge to the
 * next, so it must exceed 52 to leave a gap. The lowest slat lies 44 below `top`, which needs a
 * door taller than that.
 */
const shutters = (x: number, count: number, step: number, top: number) =>
  path(
    repeat(count, (index) => box(x + index * step, top, 52, GROUND - top)),
    '#a3b0c2',
  ) +
  line(
    repeat(count, (index) => repeat(5, (slat) => `M${x + index * step + 2} ${top + 8 + slat * 9}h48`)),
    '#d5dce6',
    1.5,
  )

export function plant(dice: Random) {
  const [front, side] = dice.pick(FACADES)
  const accent = dice.pick(ACCENTS)
  const teeth = dice.int(3, 5)
  const chimney = dice.int(80, 230)
  const eaves = dice.int(150, 168)
  // Each tooth slopes up 30 and drops straight back. The teeth share 250 units whatever their
  // number, so the roof ends at 36 + 250 = 286, exactly where the tower begins.
  const roof = repeat(teeth, () => `l${250 / teeth}-30v30`)
  // The chimney goes first so that the hall hides its foot, which ends at 182, below even the
  // lowest eaves at 168.
  return onStreet(
    dice,
    rect(chimney, 72, 18, 110, side) +
      rect(chimney, 82, 18, 9, accent) +
      path(dot(chimney + 16, 58, 9) + dot(chimney + 32, 48, 12), '#ffffffb0') +
      path(`M36 258V${eaves}${roof}V258z`, front) +
      line(`M36 ${eaves}${roof}`, accent, 5) +
      windows(dice, 42, eaves + 12, 238, 8, 1, 24) +
      shutters(58, 3, 76, 206) +
      tower(dice, 286, GROUND, 82, dice.int(95, 135), [front, side]),
    tree(18, 262, 15),
  )
}

export function warehouse(dice: Random) {
  const [front, side] = dice.pick(FACADES)
  // Both roofs run from the wall's corner at 40, 158 to 320, 158, so the same piece serves for the
  // wall and its edge. A curve rises only halfway to its control point: 60 to 95 puts its top at
  // about 109 to 127, close to the gable's 100 to 120.
  const roof = dice.pick([`Q180 ${dice.int(60, 95)} 320 158`, `L180 ${dice.int(100, 120)} 320 158`])
  // The lorry is 100 long with its cab, so at 285 it still ends at 385, within the picture.
  const lorry = dice.int(240, 285)
  return onStreet(
    dice,
    rect(300, 176, 70, 82, side) +
      path(`M40 258V158${roof}V258z`, front) +
      line(`M40 158${roof}`, dice.pick(ROOFS), 9) +
      windows(dice, 90, 162, 180, 6, 1, 22) +
      shutters(66, 3, 88, 198),
    rect(lorry, 232, 70, 42, '#fff', 3) +
      path(`M${lorry + 72} 244h18l10 15v15h-28z`, dice.pick(ACCENTS)) +
      path(dot(lorry + 18, 276, 7) + dot(lorry + 84, 276, 7), '#4b5668') +
      path(box(20, 244, 20, 20) + box(42, 244, 20, 20) + box(31, 222, 20, 20), '#dcb684'),
  )
}

export function parking(dice: Random) {
  const free = dice.int(0, 3)
  // The sign stands at the free bay. With `free` at 2 it is at 248, and cars are drawn only from
  // 22, 116 and 304.
  const sign = 56 + free * 96
  return scene(
    dice,
    towers(dice, 30, 380, 236, 3) +
      rect(0, 222, 400, 12, '#93bf8b') +
      rect(0, 232, 400, 68, '#b7bfca') +
      line(
        repeat(5, (index) => `M${14 + index * 94} 240l-8 46`),
        '#fff',
        2.5,
      ) +
      repeat(4, (index) => (index === free ? '' : car(22 + index * 94, 272, dice.pick(ACCENTS)))) +
      rect(sign - 2, 180, 4, 56, '#7c8799') +
      rect(sign - 21, 146, 42, 42, '#4a90d9', 8) +
      text(sign, 179, 32, '#fff', 'P', BOLD),
  )
}

export function land(dice: Random) {
  // The middle of the sign; its posts, board and label are all placed from it.
  const x = dice.int(130, 250)
  // The plot's outline appears twice, once filled and once dashed, and both copies must stay the
  // same.
  return scene(
    dice,
    path(`M0 200Q${dice.int(50, 130)} ${dice.int(110, 160)} 210 190T400 ${dice.int(150, 180)}V300H0z`, '#bfdab6') +
      lawn(400, 300, 200) +
      path('M96 212h214l62 66H30z', dice.pick(['#e3cfa8', '#d9c39f', '#c9dca6'])) +
      line('M96 212h214l62 66H30z', '#fff', 2.5, 'stroke-dasharray="8 7"') +
      tree(dice.int(25, 60), 216, 20) +
      tree(dice.int(340, 378), 218, 23) +
      path(box(x - 24, 200, 4, 44) + box(x + 20, 200, 4, 44), '#a58a72') +
      rect(x - 40, 170, 80, 42, '#fff', 4) +
      text(x, 197, 15, '#dd5a4f', `${dice.pick([...'ABCD'])}-${dice.int(10, 48)}`, BOLD),
  )
}

export function school(dice: Random) {
  const [front, side] = dice.pick(FACADES)
  const roof = dice.pick(ROOFS)
  const rows = dice.int(3, 4)
  // Each storey adds 26, the same number the `windows` calls get: 3 rows put the top at 166, 4
  // rows at 140.
  const top = GROUND - rows * 26 - 14
  // The school is symmetrical about x = 200, where the door, the gable and the clock are centred.
  return scene(
    dice,
    rect(46, top, 308, GROUND - top, front) +
      rect(40, top - 7, 320, 9, roof) +
      windows(dice, 52, top + 13, 110, 4, rows, 26) +
      windows(dice, 238, top + 13, 110, 4, rows, 26) +
      rect(166, top - 36, 68, GROUND - top + 36, side) +
      path(`M158 ${top - 34}l42-30 42 30zM184 258v-30a16 16 0 0 1 32 0v30z`, roof) +
      circle(200, top - 6, 16, '#fff') +
      line(`M200 ${top - 16}v10l7 4`, '#4b5668') +
      lawn(400, 300, GROUND) +
      rect(0, 272, 400, 28, '#dd9484') +
      line('M0 281h400M0 291h400', '#fff', 1.2) +
      tree(22, 264, 19) +
      tree(380, 264, 17),
  )
}

/** The picture of an article: a chart on a card in front of the city. */
export function news(dice: Random) {
  const accent = dice.pick(ACCENTS)
  const cardLeft = dice.chance(0.5)
  // The card takes one side, 36 to 216 or 184 to 364, and the towers get the range on the other
  // side.
  const x = cardLeft ? 36 : 184
  // The added 7 per bar makes the chart tend to rise: the first bar is 14 to 40 tall, the last 49
  // to 75. A single bar can still be lower than the one before.
  const heights = Array.from({ length: 6 }, (_, index) => dice.int(14, 40) + index * 7)
  // The bars stand on y = 214. The line runs through the middle of each bar, 12 above its top, so
  // a bar of 40 has its point at 162.
  return inGreen(
    dice,
    towers(dice, cardLeft ? 190 : 20, cardLeft ? 385 : 215, GROUND, 2) +
      rect(x, 82, 180, 146, '#fff', 10) +
      rect(x + 16, 97, dice.int(60, 100), 8, '#56627a', 4) +
      rect(x + 16, 111, 46, 5, '#d5dce6', 2.5) +
      path(heights.map((tall, index) => box(x + 18 + index * 25, 214 - tall, 16, tall)).join(''), `${accent}70`) +
      line(`M${heights.map((tall, index) => `${x + 26 + index * 25} ${202 - tall}`).join('L')}`, accent, 3),
  )
}
