/** The ornaments of the festive pictures. Each is drawn around its own centre. */
import { random } from '../../core'
import { BOLD, box, circle, line, path, rect, repeat, text, type Drawing } from '../svg'

/**
 * Spreads the colours evenly: four of them land at 0, 1/3, 2/3 and 1. It needs at least two, since
 * one would divide 0 by 0. `x` and `y` give the direction: 0, 1 runs down, 1, 0 to the right and
 * 1, 1 diagonally.
 */
export const gradient = (id: string, colours: string[], x = 0, y = 1) =>
  `<linearGradient id="${id}" x2="${x}" y2="${y}">${repeat(colours.length, (at) => `<stop offset="${at / (colours.length - 1)}" stop-color="${colours[at]}"/>`)}</linearGradient>`

/**
 * Every scene carries all of these, so an ornament can name a gradient without knowing which
 * picture it ends up in. `rays` is measured from the ornament's own origin and not from each
 * wedge's bounds, so all wedges fade out around one centre.
 */
const PAINTS = [
  gradient('gold', ['#FFE9A8', '#F3AE3D']),
  gradient('red', ['#F85A42', '#D21F1F']),
  gradient('letters', ['#FFFDF2', '#FFE9B0', '#FFC65E']),
  gradient('metal', ['#FFF0BE', '#F6BE55', '#FFE7A3', '#E0962B'], 1, 1),
  gradient('cup', ['#EBA637', '#FFF0BE', '#F8C660', '#D98A22'], 1, 0),
  gradient('packet', ['#EE3E2E', '#C5141A']),
  gradient('flap', ['#FF7550', '#F23F2E']),
  gradient('paper', ['#FFFCF3', '#FFE9C4']),
  '<radialGradient id="glow"><stop stop-color="#FFD27A"/><stop offset="1" stop-color="#FFD27A" stop-opacity="0"/></radialGradient>',
  '<radialGradient id="rays" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="270"><stop stop-color="#FFE2A0" stop-opacity=".32"/><stop offset="1" stop-color="#FFE2A0" stop-opacity="0"/></radialGradient>',
].join('')

/** Creates a picture that can use the gradients in `PAINTS`. */
export const scene = (width: number, height: number, ...parts: string[]): Drawing => ({
  width,
  height,
  body: `<defs>${PAINTS}</defs>${parts.join('')}`,
})

/** A background with a vertical gradient of these colours. */
export function sky(width: number, height: number, ...colours: string[]) {
  // The colours are part of the id, so skies of different colours in one document don't take each
  // other's gradient. The # is removed because the id is itself referred to with one.
  const id = `sky${colours.join('').replaceAll('#', '')}`
  return gradient(id, colours) + rect(0, 0, width, height, `url(#${id})`)
}

/** Fades the lower edge of a picture into the page's colour. */
export const fade = (top: number, height: number, colour: string) =>
  `<linearGradient id="fade" x2="0" y2="1"><stop stop-color="${colour}" stop-opacity="0"/><stop offset="1" stop-color="${colour}"/></linearGradient>` +
  rect(0, top, 375, height, 'url(#fade)')

/**
 * SVG applies these from right to left: the body is scaled, then turned about its own centre, then
 * moved. So `x` and `y` aren't affected by the scale.
 */
export const at = (x: number, y: number, body: string, scale = 1, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${body}</g>`

const faint = (opacity: number, body: string) => `<g opacity="${opacity}">${body}</g>`
/**
 * Flips about x = 0, so the body should be drawn on one side of that axis.
 */
export const mirrored = (body: string) => `${body}<g transform="scale(-1 1)">${body}</g>`

/** Returns the point at this angle, in degrees clockwise from the top. */
export function polar(radius: number, degrees: number): [number, number] {
  // Starting at the top with y growing downwards makes x the sine and y the negative cosine: a
  // radius of 10 at 90 degrees gives 10, 0. Callers put the pair straight into a path, where its
  // comma is a valid separator.
  const angle = (degrees * Math.PI) / 180
  return [Number((radius * Math.sin(angle)).toFixed(2)), Number((-radius * Math.cos(angle)).toFixed(2))]
}

export const glow = (radius: number, opacity = 0.5) => faint(opacity, circle(0, 0, radius, 'url(#glow)'))
/**
 * Each wedge is 9 degrees wide and they follow every 20, which leaves gaps of 11. They reach 300,
 * beyond the gradient's end at 270, so their outer edges are invisible.
 */
export const rays = repeat(18, (k) =>
  path(`M0 0L${polar(300, k * 20 - 4.5)}L${polar(300, k * 20 + 4.5)}z`, 'url(#rays)'),
)

const spark = path('M0-6Q.8-.8 6 0Q.8.8 0 6Q-.8.8-6 0Q-.8-.8 0-6', '#FFF0BE')
export const sparks = (...places: [x: number, y: number, scale: number][]) =>
  places.map(([x, y, scale]) => at(x, y, spark, scale)).join('')

export function confetti(count: number, left: number, top: number, width: number, height: number) {
  // Seeded by the corner, so the same corner gives the same throws, and the two heaps of one
  // picture differ by their `left`.
  const dice = random(`confetti ${left} ${top}`)
  return repeat(count, (k) => {
    const scrap = rect(0, 0, 5, 2.4, ['#FFD27ACC', '#FFF0BECC', '#FF9A76CC'][k % 3]!, 1)
    // Scales by 0.7 to 1.3. The offsets are for a scrap's corner, so one at the limit reaches a
    // little past the area.
    return at(left + dice.int(0, width), top + dice.int(0, height), scrap, dice.int(7, 13) / 10, dice.int(0, 180))
  })
}

/** Towers with lit windows. Their lower end is at `ground`. */
export function city(ground: number, tallest: number, colour: string) {
  // Seeded by the ground alone: cities with the same `ground` and `tallest` have the same skyline,
  // whatever their colour.
  const dice = random(`city ${ground}`)
  // The 15 towers start at -4 and follow every 26, so the last spans 360 to 383 and the row covers
  // a width of 375.
  return repeat(15, (k) => {
    // A `tallest` that divides by 3, such as 48, keeps the lower bound a whole number.
    const [left, height] = [k * 26 - 4, dice.int(tallest / 3, tallest)]
    const top = ground - height
    // Three windows per row and a row every 8 units, each lit with a chance of 0.35. Number 7 is
    // in column 1 of row 2, at left + 10 and top + 21.
    const windows = repeat(Math.floor(height / 8) * 3, (n) =>
      dice.chance(0.35) ? box(left + 4 + (n % 3) * 6, top + 5 + Math.floor(n / 3) * 8, 2.4, 3) : '',
    )
    return path(box(left, top, 23, height), colour) + path(windows, '#FFD27A66')
  })
}

export function lettering(x: number, y: number, size: number, words: string, shade = '#7C0A10') {
  // Called twice: first for a wide, faint shadow 2.5 lower, then for the gradient letters that
  // cover it.
  const letters = (down: number, paint: string, more: string) =>
    `<text x="${x}" y="${y + down}" fill="${paint}" stroke="${paint}" ${more}>${words}</text>`
  return `<g font-family="Songti SC,Noto Serif CJK SC,serif" font-size="${size}" ${BOLD} letter-spacing="2" stroke-linejoin="round">${letters(2.5, shade, 'stroke-width="3" opacity=".6"')}${letters(0, 'url(#letters)', 'stroke-width=".9"')}</g>`
}

export function ribbon(x: number, y: number, words: string) {
  // Allows 13 per character, the size of 12 plus the spacing of 1, and 18 at each end for the
  // notches. Nine characters, the space included, give 153.
  const width = words.length * 13 + 36
  return at(
    x,
    y,
    path(`M${-width / 2}-10h${width}l-6 10 6 10h${-width}l6-10z`, 'url(#gold)') +
      text(0, 4.3, 12, '#9C1A12', words, `${BOLD} letter-spacing="1"`),
  )
}

/**
 * Ten points every 36 degrees, alternately 6.8 and 3.2 from the centre, starting with a tip at the
 * top.
 */
export const star = (colour: string) => path(`M${repeat(10, (k) => `${polar(k % 2 ? 3.2 : 6.8, k * 36)} `)}z`, colour)

/**
 * The darker circle lies 1.5 lower and shows as the coin's edge.
 */
const disc =
  circle(0, 1.5, 12, '#D68A1E') + circle(0, 0, 12, 'url(#gold)') + '<circle r="9" fill="none" stroke="#E39B2A"/>'
export const coin = disc + star('#E8961F')
export const cash = disc + rect(-3.5, -3.5, 7, 7, '#D9791C', 1)

export const packet =
  rect(-12, -16, 24, 32, 'url(#packet)', 4) +
  path('M-12-12a4 4 0 0 1 4-4H8a4 4 0 0 1 4 4v6Q0 2-12-6z', 'url(#flap)') +
  circle(0, -2, 4.2, 'url(#gold)')

/**
 * The bow is drawn first, so the lid covers its lower ends.
 */
export const gift =
  line('M0-9C-4-20-15-17-10-11q3 2 10 2C4-20 15-17 10-11Q7-9 0-9', '#F5B546', 2.6) +
  rect(-13, -3, 26, 19, 'url(#red)', 2) +
  rect(-13, -2, 26, 3, '#00000022') +
  rect(-15, -9, 30, 8, 'url(#red)', 2) +
  rect(-3, -9, 6, 25, 'url(#gold)')

/**
 * `drop` is the length of the cord above the centre. Placed unscaled at y = 40 with a drop of 40,
 * the lantern hangs from the picture's upper edge.
 */
export const lantern = (drop: number) =>
  line(`M0 ${-drop}V-14M0 14v8`, '#F6BE55', 1) +
  glow(34, 0.45) +
  '<ellipse rx="17" ry="14" fill="url(#flap)"/><g fill="none" stroke="#FFD27A" stroke-width=".8"><ellipse rx="11" ry="14"/><ellipse rx="4" ry="14"/></g>' +
  rect(-7, -16, 14, 4, 'url(#gold)', 1) +
  rect(-7, 12, 14, 4, 'url(#gold)', 1) +
  path('M-2 21h4l1.5 13h-7z', 'url(#gold)')

/**
 * Long and short rays alternate, reaching 18 and 14, each with a dot 4 beyond its end.
 */
export const firework = repeat(14, (k) => {
  const [angle, reach] = [(k * 360) / 14, k % 2 ? 14 : 18]
  return (
    line(`M${polar(7, angle)}L${polar(reach, angle)}`, '#FFD98A8C', 1) +
    circle(...polar(reach + 4, angle), 0.9, '#FFE9B0B3')
  )
})

/**
 * The x, y and turn of each leaf's base; the leaf itself points up by 7 before it is turned.
 */
const LEAVES = [
  [12, 24.5, -85],
  [8, 19.5, -62],
  [6.5, 13.5, -42],
  [7.5, 7, 12],
  [11.5, 23.5, 15],
  [8.2, 18, 35],
  [7, 12, 50],
] as const
const laurel =
  line('M15 27Q3 20 8 4', '#D99A3A', 1.2) +
  LEAVES.map(([x, y, turn]) => at(x, y, path('M0 0Q-3.2-3.5 0-7Q3.2-3.5 0 0', '#E5A944'), 1, turn)).join('')

/** Two laurel branches, `gap` from the centre. */
export const wreath = (gap: number, scale: number) => mirrored(at(-gap - 15 * scale, -12 * scale, laurel, scale))

/**
 * The handles come first so that the cup covers their inner ends.
 */
export const trophy =
  mirrored(line('M22-30h12q2 24-18 26', '#F3B84C', 4)) +
  path('M-24-38h48q1 36-19 44v10l9 7h-28l9-7V6q-20-8-19-44', 'url(#cup)') +
  rect(-27, -41, 54, 5, '#FFF0BE', 2.5) +
  at(0, -19, star('#D2261F'), 1.5) +
  rect(-20, 23, 40, 13, '#6E0B14', 2) +
  rect(-11, 27, 22, 5, 'url(#gold)', 1) +
  rect(-25, 35, 50, 4, 'url(#cup)', 2)
