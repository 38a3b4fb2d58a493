/** Faces, and the logos of firms. */
import type { Random } from '../core'
import { glyph } from './icons'
import { BOLD, circle, dot, type Drawing, ellipse, line, path, rect, text } from './svg'

const MEN = [
  'M30 46q-4-28 20-28t20 28q-3-9-6-13-14 4-27-1-5 5-7 14',
  'M30 46q-5-22 10-26 8-6 20-1 14 4 10 27-2-12-10-15-10 7-26 6z',
  'M31 43q-2-23 19-23t19 23l-5-11H36z',
]
/**
 * Hair behind the head, drawn before shoulders and face so that these cover its middle. A fringe
 * from `FRINGES` goes on top of the face later. Men get one shape from `MEN` instead, also on top.
 */
const WOMEN_BEHIND = [
  'M27 46q0-28 23-28t23 28l3 30H24z',
  'M27 46q0-28 23-28t23 28q3 20-9 21H36q-12-1-9-21',
  'M29 46q0-26 21-26t21 26z' + dot(50, 17, 9),
]
const FRINGES = ['M30 46q0-24 20-24t20 24q-12-4-17-15-7 12-23 15', 'M30 44q0-22 20-22t20 22q-3-7-5-8H35q-3 2-5 8']

/** Odd numbers are women, even numbers men. */
export function face(dice: Random, number: number): Drawing {
  const woman = number % 2 === 1
  // Each pick uses up the dice in sequence, so adding or moving one gives existing numbers other
  // faces.
  const hair = dice.pick(['#2f3545', '#43362f', '#5c4436', '#353038'])
  const [skin, shade] = dice.pick([
    ['#fbdcc4', '#efc3a6'],
    ['#f5cfb0', '#e6b693'],
    ['#fde4d2', '#f2cbb2'],
  ] as const)
  // Painted from back to front: hair behind, shoulders, collar, neck, ears, head, then fringe,
  // eyes, cheeks, mouth and perhaps glasses. The tie is rolled for men only, so the later rolls of
  // a woman come one or two steps earlier in the sequence.
  const body =
    rect(0, 0, 100, 100, dice.pick(['#d6e8f8', '#fde3d0', '#d9efe0', '#e3e0f7', '#fbdfe2', '#fbefcb'])) +
    (woman ? path(dice.pick(WOMEN_BEHIND), hair) : '') +
    path(
      'M14 100q1-24 26-27h20q25 3 26 27z',
      dice.pick(['#33446b', '#4f6d96', '#56627a', '#c9675c', '#5c917f', '#b98f5e']),
    ) +
    path('M39 73h22L50 98z', '#fff') +
    path('M43 60h14v14l-7 7-7-7z', shade) +
    (!woman && dice.chance(0.6) ? path('M50 81l3 4-1 10-2 3-2-3-1-10z', dice.pick(['#dd5a4f', '#4a90d9'])) : '') +
    path(dot(31, 48, 3.5) + dot(69, 48, 3.5), shade) +
    ellipse(50, 46, 19, 21, skin) +
    path(dice.pick(woman ? FRINGES : MEN), hair) +
    path(dot(42.5, 48, 1.8) + dot(57.5, 48, 1.8), '#2f3545') +
    path(dot(38, 54, 3) + dot(62, 54, 3), '#f0907a40') +
    line(`M45 57q5 ${dice.int(3, 6)} 10 0`, '#c9675c', 1.6) +
    (dice.chance(0.28) ? line(dot(42, 48, 6) + dot(58, 48, 6) + 'M48 47h4', '#56627a', 1.2) : '')
  return { width: 100, height: 100, body }
}

/** A firm's logo, with the first characters of `?title=` below it. */
export function logo(dice: Random, _number: number, query: URLSearchParams): Drawing {
  const colour = dice.pick(['#dd4a42', '#2f8fd8', '#35a377', '#e8923a', '#7562d6', '#33446b', '#22a0a0'])
  const mark = dice.pick([
    'home',
    'building-community',
    'building-skyscraper',
    'home-heart',
    'key',
    'building-estate',
    'home-star',
  ])
  // Four full-width characters at size 15 take about 60 of the 100 units. Without a title, or with
  // an empty one, the mark is drawn larger and in the middle.
  const title = query.get('title')?.slice(0, 4)
  // The ground reaches 100 units beyond each edge, so its colour goes on where a view shows more
  // than the square.
  const body =
    rect(-100, -100, 300, 300, colour) +
    circle(dice.int(60, 100), dice.int(0, 30), 46, '#ffffff1f') +
    (title ? glyph(mark, 28, 16, 44, '#fff') + text(50, 79, 15, '#fff', title, BOLD) : glyph(mark, 22, 22, 56, '#fff'))
  return { width: 100, height: 100, body, fit: 'contain' }
}
