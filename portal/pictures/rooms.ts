/** Flats from the inside, and their floor plans. */
import type { Random } from '../core'
import { box, circle, dot, type Drawing, ellipse, line, path, place, rect, repeat, text } from './svg'

const WALLS = ['#f5ece1', '#e8eff4', '#e9f0e7', '#f6e9e5', '#eeebf4', '#f4f1ea']
const FLOORS = ['#dfc3a1', '#d2b393', '#e5d5bd', '#cfc9c2']
/**
 * Must stay six-digit colours, because `view` appends two digits for the opacity of a curtain.
 */
const FABRICS = ['#8fabc9', '#dd9c8a', '#94b8a3', '#e3bd7c', '#aaa2cc', '#9aa7b6']
const WOOD = '#b68f6c'

/**
 * Draws a window from back to front: frame, sky, distant houses, middle bar, curtains. The houses
 * stand 24 apart, so a width of 92 holds three and the last ends at 70, inside the pane. Without
 * `curtain` both curtains and their rail are left out.
 */
const view = (dice: Random, x: number, width: number, height: number, curtain?: string) =>
  rect(x - 4, 44, width + 8, height + 8, '#fff', 2) +
  rect(x, 48, width, height, dice.pick(['#cde5f7', '#d9ecf7', '#fbdfc4'])) +
  path(
    repeat(Math.floor(width / 24), (index) => {
      const tall = dice.int(height * 0.2, height * 0.6)
      return box(x + 3 + index * 24, 48 + height - tall, 19, tall)
    }),
    '#9fb3cc70',
  ) +
  rect(x + width / 2 - 2, 48, 4, height, '#fff') +
  (curtain
    ? path(box(x - 16, 38, 22, height + 44) + box(x + width - 6, 38, 22, height + 44), `${curtain}b0`) +
      line(`M${x - 20} 38h${width + 40}`, WOOD, 3)
    : '')

/**
 * The disc has a radius of 8 and its centre lies 15 to 33 from the left, so it stays inside the
 * frame of 48.
 */
const painting = (dice: Random, x: number, y: number) =>
  rect(x, y, 48, 56, '#fff', 2) +
  circle(x + dice.int(15, 33), y + 19, 8, dice.pick(FABRICS)) +
  path(`M${x + 6} ${y + 50}l${dice.int(10, 22)}-22L${x + 42} ${y + 50}z`, dice.pick(FABRICS))

const potPlant = (x: number) =>
  path(`M${x} 212q-30-22-20-52 20 16 20 52q-8-46 6-70 12 32-6 70q6-34 26-42 0 28-26 42`, '#7db07a') +
  path(`M${x - 14} 210h28l-4 30h-20z`, '#fff')

/**
 * The shade is drawn after the bulb and ends at the bulb's centre, so only the lower half of the
 * bulb shows.
 */
const pendant = (x: number, drop: number, colour: string) =>
  line(`M${x} 0v${drop}`, '#8b93a1', 1.5) +
  circle(x, drop + 17, 5, '#ffe6a3') +
  path(`M${x - 18} ${drop + 17}a18 17 0 0 1 36 0z`, colour)

function livingRoom(dice: Random) {
  const sofa = dice.pick(FABRICS)
  // The sofa's left side, from which cushions, table and paintings are measured. At 62 a third
  // painting ends at 234, short of the curtain rail that starts at 252.
  const x = dice.int(44, 62)
  return (
    view(dice, 272, 92, 124, dice.pick(FABRICS)) +
    repeat(dice.int(2, 3), (index) => painting(dice, x + 8 + index * 58, 78)) +
    ellipse(165, 262, 132, 20, '#ffffff90') +
    path(box(x + 10, 230, 6, 12) + box(x + 168, 230, 6, 12), WOOD) +
    rect(x + 8, 160, 168, 60, sofa, 14) +
    rect(x - 6, 190, 196, 44, sofa, 11) +
    rect(x + 16, 200, 152, 15, '#ffffff50', 6) +
    rect(x + 24, 172, 32, 29, '#fff', 7) +
    rect(x + 128, 172, 32, 29, '#fbe6b8', 7) +
    line(`M${x + 70} 244l-6 22M${x + 140} 244l6 22`, WOOD, 4) +
    rect(x + 54, 238, 102, 8, WOOD, 4) +
    potPlant(dice.int(280, 350))
  )
}

function bedroom(dice: Random) {
  // Also passed to `view`, so the curtains match the quilt.
  const quilt = dice.pick(FABRICS)
  const bedside = (x: number) =>
    rect(x, 200, 36, 36, '#fff', 3) +
    circle(x + 18, 214, 2, WOOD) +
    rect(x + 16, 184, 4, 16, WOOD) +
    path(`M${x + 5} 186l6-20h14l6 20z`, '#ffe0a0')
  return (
    view(dice, 34, 74, 112, quilt) +
    repeat(2, (index) => painting(dice, 188 + index * 58, 68)) +
    ellipse(240, 268, 130, 16, '#ffffff90') +
    rect(166, 146, 150, 70, dice.pick([WOOD, '#c9b8a6', '#8b97ab']), 10) +
    bedside(124) +
    bedside(322) +
    rect(180, 174, 56, 28, '#fff', 9) +
    rect(246, 174, 56, 28, '#fff', 9) +
    path('M168 198h146l18 42v24H150v-24z', quilt) +
    path('M168 198h146l6 15H162z', '#ffffffb0') +
    rect(150, 242, 182, 22, '#00000012') +
    potPlant(dice.int(40, 80))
  )
}

function kitchen(dice: Random) {
  // One colour for the wall cupboards and the five lower doors. Those stand 55.5 apart and end at
  // 299.5, below the worktop that runs from 20 to 304.
  const doors = dice.pick(FABRICS)
  return (
    rect(24, 112, 276, 60, '#ffffff90') +
    view(dice, 196, 92, 92) +
    path(box(24, 46, 44, 66) + box(138, 46, 44, 66), doors) +
    path('M94 36h18v48l22 22H72l22-22z', '#c3cad4') +
    path(
      repeat(5, (index) => box(24 + index * 55.5, 178, 53.5, 60)),
      doors,
    ) +
    rect(20, 170, 284, 8, '#fff', 2) +
    line(
      repeat(5, (index) => `M${42 + index * 55.5} 190h18`),
      '#fff',
      3,
    ) +
    rect(86, 152, 34, 18, dice.pick(['#e07a6b', '#56627a']), 4) +
    line('M246 169v-16a8 8 0 0 0-16 0', '#8b93a1', 3) +
    rect(314, 84, 64, 156, '#dfe4ea', 6) +
    line('M314 144h64M324 116v16M324 156v26', '#aab3c0', 2.5) +
    ellipse(170, 268, 90, 11, '#ffffff90')
  )
}

/** Depending on the number, a living room, a bedroom or a kitchen. */
export function room(dice: Random, number: number): Drawing {
  // The remainder is the index, so the number must be a whole number from 0 up: 7 gives a bedroom.
  const furnish = [livingRoom, bedroom, kitchen][number % 3]!
  // The kitchen gets no lamp and skips its three rolls. The furniture is drawn before walls and
  // floor are picked, so their colours depend on how many rolls it used.
  const furniture =
    furnish(dice) + (furnish === kitchen ? '' : pendant(dice.int(140, 230), dice.int(14, 34), dice.pick(FABRICS)))
  // Half of the rooms are mirrored by mapping x to 400 - x, which moves a window at 272 to 364 to
  // 36 to 128. Walls and floor look the same either way and stay outside the group.
  const body =
    rect(0, 0, 400, 300, dice.pick(WALLS)) +
    rect(0, 228, 400, 72, dice.pick(FLOORS)) +
    rect(0, 222, 400, 6, '#fff') +
    (dice.chance(0.5) ? furniture : `<g transform="matrix(-1 0 0 1 400 0)">${furniture}</g>`)
  return { width: 400, height: 300, body }
}

/**
 * Names that are not listed, the bedrooms and the study, take the default colour in `row`.
 */
const ROOM_COLOURS: Record<string, string> = { 厨房: '#e4eef3', 卫: '#dcebf0', 客厅: '#faf1e2', 餐厅: '#faf1e2' }
/**
 * `NORTH` and `SOUTH` are read with the same index, the bedroom count less one, so both need four
 * entries. The study counts as a bedroom: the third pair has 次卧, 书房 and 主卧.
 */
const NORTH = [
  ['厨房', '卫'],
  ['厨房', '卫', '次卧'],
  ['次卧', '厨房', '卫', '书房'],
  ['次卧', '厨房', '卫', '书房'],
]
const SOUTH = [
  ['主卧', '客厅'],
  ['主卧', '客厅'],
  ['主卧', '客厅'],
  ['主卧', '客厅', '次卧'],
]

/** A floor plan with `?rooms=` bedrooms. By default, their number depends on that of the picture. */
export function plan(dice: Random, number: number, query: URLSearchParams): Drawing {
  // Yields an index from 0 to 3. `rooms=9` is limited to 4 and gives 3, while `rooms=-2` is raised
  // to 1 and gives 0. A missing, unreadable or zero value falls back to the number: 6 gives three
  // bedrooms, index 2.
  const size = Math.min(Math.max(Number.parseInt(query.get('rooms') ?? '') || (number % 4) + 1, 1), 4) - 1
  const width = 210 + size * 30
  const left = (400 - width) / 2
  const mirrored = dice.chance(0.5)
  // `row` adds to these while it returns the floors. They are kept apart so that walls, openings
  // and doors of both rows can be painted after all floors, which would otherwise cover them.
  let walls = box(left, 34, width, 214)
  let panes = ''
  let doors = ''
  let gaps = ''
  let balcony = ''

  // Lays rooms side by side over the full width. Each gets a base share plus 0 to 2, and `unit`
  // scales the sum to fit. With width 210, 厨房 at 9 and 卫 at 6 make 15 shares of 14 units, so 126
  // and 84.
  const row = (names: string[], y: number, height: number, north: boolean) => {
    const shares = names.map((name) => (name === '客厅' ? 15 : name === '卫' ? 6 : 9) + dice.int(0, 2))
    const unit = width / shares.reduce((sum, share) => sum + share)
    let offset = 0
    return names
      .map((name, index) => {
        const w = shares[index]! * unit
        const x = left + (mirrored ? width - offset - w : offset)
        const middle = x + w / 2
        // The side facing the corridor, which holds the door. The window goes into the opposite,
        // outer wall.
        const inner = north ? y + height : y
        offset += w
        panes += box(middle - w / 4, (north ? y : y + height) - 2, w / 2, 4)
        // The living room gets no walls or door of its own, so it stays open to the corridor, and
        // it carries the balcony below the outer wall at 248.
        if (name === '客厅')
          balcony =
            rect(x + 6, 248, w - 12, 26, '#e3efdf') +
            line(box(x + 6, 248, w - 12, 26), '#9aa5b5', 1.5) +
            text(middle, 266, 10, '#7c8799', '阳台')
        else {
          walls += box(x, y, w, height)
          // The opening is 16 wide, like the radius of the door's arc, so the swing ends at its
          // far edge. Doors open into the room: up in the north, down in the south.
          gaps += box(x + 6, inner - 3, 16, 6)
          doors += `M${x + 6} ${inner}v${north ? -16 : 16}a16 16 0 0 ${north ? '1 16 16' : '0 16-16'}`
        }
        const furniture = name.endsWith('卧')
          ? rect(x + w - 42, y + (north ? 26 : 30), 38, 30, '#fff', 3) +
            rect(x + w - 42, y + (north ? 26 : 30), 26, 30, '#c5d3e6', 3)
          : name === '客厅'
            ? rect(x + 8, y + 16, 16, 50, '#d9c3a8', 4) + rect(x + 32, y + 28, 14, 26, '#fff', 4)
            : ''
        return (
          rect(x, y, w, height, ROOM_COLOURS[name] ?? '#f1dfc6') +
          furniture +
          text(middle, north ? y + 20 : y + height - 14, 11, '#56627a', name)
        )
      })
      .join('')
  }

  // Must run before `body` is put together, because the calls fill `walls`, `panes`, `doors`,
  // `gaps` and `balcony`. The rows cover 34 to 114 and 154 to 248, which leaves a corridor of 40
  // for the dining table.
  const rooms = row(NORTH[size]!, 34, 80, true) + row(SOUTH[size]!, 154, 94, false)
  const table = left + dice.int(50, width - 90)
  // The openings are painted over the walls in the floor's colour, so they must follow them. The
  // last box opens the outer wall on the left as the entrance, whether or not the rooms are
  // mirrored.
  const body =
    rect(-400, -300, 1200, 900, '#fbfbfc') +
    rect(left, 34, width, 214, '#faf1e2') +
    rooms +
    balcony +
    path(
      repeat(2, (index) => dot(table + 10 + index * 18, 124, 4) + dot(table + 10 + index * 18, 144, 4)),
      '#d9c3a8',
    ) +
    rect(table, 125, 38, 18, '#fff', 3) +
    `<path d="${walls}" fill="none" stroke="#56627a" stroke-width="4"/>` +
    path(gaps + box(left - 3, 124, 6, 20), '#faf1e2') +
    line(doors, '#9aa5b5', 1) +
    path(panes, '#b9dcf5') +
    place(376, 22, 1, path('M0 6l6 18-6-4-6 4z', '#dd5a4f') + text(0, 2, 10, '#7c8799', 'N'))
  return { width: 400, height: 300, body, fit: 'contain' }
}
