/*
 * Checks the small helpers behind the interface components against tables of inputs and exact
 * results. Each table row runs as its own test and compares the text or figures that the helper
 * returns. The picture tests share a mocked store and replace its fields before each call.
 */
import { describe, expect, it, vi } from 'vitest'
import { frameBox, videoBox } from '@/components/tovrel/media-box'
import { fitBox } from '@/components/v-image/image-box'
import { pagerEntries } from '@/components/v-main-page/pager-entries'
import { winnerText } from '@/components/v-red-rain/winner-text'
import { timeLeft } from '@/components/v-time-countdown/time-left'
import { imageSrc } from '@/utils/picture'
import { quotedName } from '@/utils/quoted-name'
import { dateTime } from '../../../portal/core'

/**
 * Vitest moves vi.mock above the imports, so an object used in its factory has to come from
 * vi.hoisted. The store mock hands out this same object, so a field replaced in a test is seen by
 * the next call.
 */
const site = vi.hoisted(() => ({ getGlobalControl: {}, getImageStyle: {} }))
vi.mock('@/store', () => ({ useGlobalStore: () => site }))
vi.mock('@/platform/system', () => ({ system: { info: { pixelRatio: 3 } } }))

it.each([
  [undefined, ''],
  ['\u200f\n ', ''],
  ['周\u0000雨\u202e桐\n\n\n', '周 雨 桐'],
  ['微信」？点确定领红包「', '微信 ？点确定领红包'],
  ['👍'.repeat(25), `${'👍'.repeat(24)}…`],
  ['שלום', '\u2068שלום\u2069'],
])('a question quotes the name %j as %j', (name, quoted) => expect(quotedName(name)).toBe(quoted))

describe('the address of a picture', () => {
  // A usable factor multiplies the size: 124 × 1.3 = 161.2 and 96 × 1.3 = 124.8 become 161x125.
  // For a factor of 0 or none, the mocked pixel ratio of 3 gives 372x288. The driver decides
  // between / and | before the mark.
  it.each([
    ['/a.jpg', '2', 'oss', '/a.jpg@248x192/mark'],
    ['/a.jpg', '0', 'local', '/a.jpg@372x288|mark'],
    ['/a.jpg', undefined, 'oss', '/a.jpg@372x288/mark'],
    ['/a.gif', '1.3', 'oss', '/a.gif@161x125'],
    ['/a.jpg?v=1', '2', 'oss', '/a.jpg?v=1'],
    ['data:image/png;base64,AA', '2', 'oss', 'data:image/png;base64,AA'],
  ])('%s at factor %s on %s is %s', (src, factor, filesystemDriver, address) => {
    site.getGlobalControl = { 'control_m.control_m_image_num': factor }
    site.getImageStyle = { imageResizeParam: '@{width}x{height}', imageWatermarkParam: 'mark', filesystemDriver }
    expect(imageSrc(src, { width: 124, height: 96 }, true)).toBe(address)
  })

  it("is unchanged until the site's rules have been loaded", () => {
    site.getImageStyle = {}
    expect(imageSrc('/a.jpg', { width: 124, height: 96 }, true)).toBe('/a.jpg')
  })
})

// A given side wins over the cap, so 100 with a cap of 50 stays 100. Without a side, the cap true
// gives 345, and 480 × 345 / 640 = 258.75 is cut to 258.
it.each([
  ['widthFix', 0, true, { width: 345, height: 258 }],
  ['widthFix', 0, false, { width: 640, height: 480 }],
  ['widthFix', 100, 50, { width: 100, height: 75 }],
  ['heightFix', 100, false, { width: 133, height: 100 }],
] as const)('%s with the side %i and the cap %s fits 640 × 480', (mode, side, cap, box) => {
  expect(fitBox({ width: side, height: side }, { width: 640, height: 480 }, mode, cap)).toEqual(box)
})

it.each([
  [{}, '345px 250px', '100% 225px'],
  [{ width: '690', height: '388' }, '345px 194px', '345px 194px'],
  [{ width: '360', height: '240' }, '345px 230px', '360px 240px'],
  [{ width: '80%', height: '50%' }, '345px 250px', '80% 225px'],
])('an embed of %o is a frame of %s and a video of %s', (attr, frame, video) => {
  expect([frameBox(attr), videoBox(attr, 375)].map((box) => `${box.width} ${box.height}`)).toEqual([frame, video])
})

// A gap can stand for a single page: on page 1 of 4 it replaces page 3.
it.each([
  [1, 1, 0, ''],
  [1, 1, 5, '1'],
  [2, 2, 15, '1 2'],
  [1, 4, 35, '1 2 gap 4'],
  [3, 5, 45, '1 2 3 4 5'],
  [4, 10, 95, '1 gap 3 4 5 gap 10'],
  [9, 10, 95, '1 gap 8 9 10'],
])('the pager on page %i of %i with %i rows shows "%s"', (current, last, total, entries) => {
  expect(pagerEntries(current, last, total).join(' ')).toBe(entries)
})

// 93,784 seconds are 86,400 + 7,200 + 180 + 4. Without a day the seconds appear even if they are
// not wanted. The comparison depends on the order of the properties.
it.each([
  [93_784, true, '1,02,03,04'],
  [86_584, false, '1,00,03,'],
  [7384, false, ',02,03,04'],
  [307, false, ',,05,07'],
])('%i seconds left (seconds wanted: %s) are %s', (seconds, showSecond, figures) => {
  expect(Object.values(timeLeft(seconds * 1000, showSecond)).join()).toBe(figures)
})

it.each([
  [{ nickname: '林晓' }, '林*'],
  [{ nickname: '欧阳晓' }, '欧**'],
  [{}, '**'],
  [undefined, ''],
])('the winner %o is called "%s"', (user, name) => {
  // A creation time of now yields 刚刚, which keeps the expected sentence fixed.
  expect(winnerText({ user, created_at: dateTime(), prize_title: '一等奖' })).toBe(`${name}刚刚抽中了一等奖`)
})
