/** Pictures with text (`?title=…&note=…`). */
import type { Random } from '../core'
import { glyph } from './icons'
import { backdrop, bushes, lawn, skyline, towers } from './scenery'
import { BOLD, circle, type Drawing, rect, text, wash } from './svg'

const INK = '#101d37'

/** Returns the largest font size, up to `size`, at which the text fits into the width `room`. */
function fitting(words: string, size: number, room: number) {
  const length = [...words].reduce((sum, character) => sum + (character > '\u00ff' ? 1 : 0.56), 0)
  return Math.min(size, room / Math.max(length, 1))
}

const wordsOf = (query: URLSearchParams) => ({ title: query.get('title') ?? '', note: query.get('note') ?? '' })

/** A wide banner. With `w` and `h` its layout has that aspect ratio, so that no text is cropped. */
export function banner(dice: Random, _number: number, query: URLSearchParams): Drawing {
  const { title, note } = wordsOf(query)
  const ratio = Number.parseInt(query.get('w') ?? '') / Number.parseInt(query.get('h') ?? '')
  const width = ratio > 0 ? Math.round(280 * Math.min(Math.max(ratio, 1.3), 7)) : 690
  const left = title ? Math.max(width * 0.56, width - 420) : 20
  /** The length of one pixel of the phone's screen in this drawing, for a banner that is 345 pixels wide. */
  const pixel = width / 345
  const size = Math.max(42, 16 * pixel)
  const room = left - 52
  const body =
    backdrop(dice, width, 280, 250) +
    towers(dice, left, width - 14, 250, Math.max(1, Math.round((width - left) / 115))) +
    lawn(width, 280, 250) +
    bushes(dice, width, 250) +
    text(36, 122, fitting(title, size, room), INK, title, 'font-weight="700"') +
    text(36, 122 + size, fitting(note, Math.max(23, 11 * pixel), room), '#46536d', note, '')
  return { width, height: 280, body }
}

const TILES = [
  ['discount', '#dd2222'],
  ['bus', '#239be8'],
  ['gift', '#f08519'],
  ['trophy', '#7a5af0'],
] as const

/** A small advert: text on a light colour, with an icon in the corner. */
export function tile(_dice: Random, number: number, query: URLSearchParams): Drawing {
  const { title, note } = wordsOf(query)
  const [icon, colour] = TILES.at((number - 1) % TILES.length) ?? TILES[0]
  const body =
    rect(0, 0, 290, 220, `${colour}14`) +
    circle(246, 186, 84, `${colour}14`) +
    glyph(icon, 192, 126, 76, colour) +
    text(24, 56, fitting(title, 31, 240), INK, title, 'font-weight="700"') +
    text(24, 94, fitting(note, 23, 240), '#46536d', note, '')
  return { width: 290, height: 220, body }
}

function tall(dice: Random, query: URLSearchParams, height: number, ground: number, top: number, button = ''): Drawing {
  const { title, note } = wordsOf(query)
  const body =
    backdrop(dice, 375, height, ground) +
    towers(dice, 22, 360, ground, 3) +
    lawn(375, height, ground) +
    bushes(dice, 375, ground) +
    text(187.5, top, fitting(title, 32, 300), INK, title, BOLD) +
    text(187.5, top + 36, fitting(note, 17, 300), '#46536d', note) +
    button
  return { width: 375, height, body }
}

/** A pop-up advertisement. */
export const poster = (dice: Random, _number: number, query: URLSearchParams) =>
  tall(dice, query, 500, 396, 88, rect(97, 430, 180, 44, '#dd2222', 22) + text(187, 458, 17, '#fff', '立即查看', BOLD))

/** A full-screen slide for the guide at the first start. */
export const slide = (dice: Random, _number: number, query: URLSearchParams) => tall(dice, query, 812, 610, 230)

/** A screenshot of the app, for its download page. */
export const screenshot = (dice: Random, _number: number, query: URLSearchParams) => tall(dice, query, 525, 450, 96)

/** A red button with text. */
export const button = (_dice: Random, _number: number, query: URLSearchParams): Drawing => ({
  width: 690,
  height: 88,
  fit: 'contain',
  body: rect(0, 0, 690, 88, '#dd2222', 44) + text(345, 55, 30, '#fff', wordsOf(query).title, BOLD),
})

const DUSKS = [
  ['#2f6fc4', '#bfe0f7'],
  ['#b81d1d', '#ffb38a'],
  ['#17766b', '#cdebd0'],
  ['#c9571b', '#ffe0a8'],
  ['#141f45', '#7f78c2'],
] as const

/** A background for the poster centre. Its top right corner is free for a date in white. */
export function greeting(dice: Random, number: number, query: URLSearchParams): Drawing {
  const { title, note } = wordsOf(query)
  const [top, bottom] = DUSKS[(number + DUSKS.length - 1) % DUSKS.length]!
  const body =
    wash(375, 600, top, bottom) +
    circle(dice.int(60, 310), 300, 38, '#ffffff99') +
    skyline(-6, 520, 15, '#ffffff40') +
    towers(dice, 22, 360, 520, 3) +
    lawn(375, 600, 520) +
    bushes(dice, 375, 520) +
    text(187.5, 130, fitting(title, 48, 300), '#fff', title, BOLD) +
    text(187.5, 170, fitting(note, 18, 320), '#fff', note)
  return { width: 375, height: 600, body }
}

/** The placeholder for a record without a picture. */
export const thumb = (): Drawing => ({
  width: 400,
  height: 300,
  body: rect(0, 0, 400, 300, '#eef1f6') + glyph('building-community', 145, 95, 110, '#c5cedb'),
})
