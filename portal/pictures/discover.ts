/** The fixed pictures of the discover page, the daily paper and the sample videos. */
import { random } from '../core'
import { glyph } from './icons'
import { room } from './rooms'
import { skyline } from './scenery'
import { BOLD, circle, type Drawing, line, path, rect, text, wash } from './svg'

/** A pale ticket with a stub at its right. */
const ticket = (colour: string, icon: string) => (): Drawing => ({
  width: 345,
  height: 100,
  fit: 'stretch',
  body:
    rect(0, 0, 345, 100, `${colour}14`, 8) +
    glyph(icon, 180, 38, 56, `${colour}22`) +
    path('M245 0h92q8 0 8 8v84q0 8-8 8h-92z', colour) +
    line('M245 10v80', '#fff', 2, 'stroke-dasharray="1 6"') +
    circle(245, 0, 6, '#fff') +
    circle(245, 100, 6, '#fff'),
})

/**
 * Returns a function, so the drawing is made when it is asked for. The circle is centred on the
 * upper edge, so only its lower half lies in the picture.
 */
const band = (height: number, from: string, to: string) => (): Drawing => ({
  width: 345,
  height,
  body: wash(345, height, from, to, true) + circle(320, 0, 64, '#ffffff14') + skyline(140, height + 20, 8, '#ffffff14'),
})

/**
 * Stretches to its box like the tickets, so the heading's proportions change with the box.
 */
const paper = (): Drawing => ({
  width: 300,
  height: 520,
  fit: 'stretch',
  body:
    wash(300, 520, '#d51f1f', '#ff9d7a') +
    circle(262, 18, 66, '#ffffff12') +
    skyline(-4, 132, 12, '#ffffff14') +
    text(154, 66, 38, '#fff', '楼市报', `${BOLD} letter-spacing="8"`),
})

/**
 * The values are functions, so loading the module draws none of these. A key that isn't listed
 * gives undefined at runtime.
 */
export const discoverArtwork: Record<string, () => Drawing> = {
  aspect_activity_groupbuy: ticket('#dd2222', 'users-group'),
  aspect_activity_red: ticket('#d53d1e', 'gift'),
  aspect_activity_youhui: ticket('#bb5a00', 'discount'),
  aspect_activity_group: ticket('#0a6cba', 'bus'),
  // The text's y is its baseline, hence 33 and not the middle at 25.5.
  aspect_btn: () => ({
    width: 51,
    height: 51,
    body: circle(25.5, 25.5, 24, '#ffe6a3') + text(25.5, 33, 21, '#b3400e', '领', BOLD),
  }),
  // A radius of 14.5 is half the height, which makes the ends fully round.
  aspect_btn2: () => ({
    width: 61,
    height: 29,
    body: rect(0, 0, 61, 29, '#fff', 14.5) + text(30.5, 19, 13, '#ad4f08', '报名', BOLD),
  }),
  aspect_ask: band(120, '#3fb0f2', '#2277e0'),
  aspect_houses_groupbuy: band(80, '#ff9a3d', '#f0603f'),
  aspect_houses_red: band(80, '#f0604f', '#dd2222'),
  aspect_icon: () => ({ width: 70, height: 73, body: glyph('flame', 8, 6, 56, '#dd222226', true) }),
  news_bg: paper,
  // The seed is a fixed text, so the cover shows the same room each time.
  sample_cover: () => room(random('sample video'), 3),
}
