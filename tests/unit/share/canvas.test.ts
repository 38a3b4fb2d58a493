/*
 * Checks how a poster's text is wrapped and cut, with a made-up font instead of a real canvas.
 * Lines are 160 pixels wide, enough for ten wide characters or twenty narrow ones.
 */
import { expect, test } from 'vitest'
import { posterMultilineText } from '@/utils/canvas'

/** A font of 16 pixels, with Latin characters of half that width. */
const context = {
  measureText: (text: string) => ({ width: [...text].reduce((sum, each) => sum + (each < '\u0080' ? 8 : 16), 0) }),
} as CanvasRenderingContext2D

const TEN = '一二三四五六七八九十'
/**
 * Eight wide characters and three dots take 152 pixels; a ninth would make it 168.
 */
const CUT = '一二三四五六七八...'

// To keep 。” off the start of a line, the character before them moves down too. A line break
// inside a line turns into a blank.
test.each([
  ['one line that fits', TEN, 1, [TEN]],
  ['one line too long', `${TEN}一`, 1, [CUT]],
  ['fewer lines than allowed', TEN.repeat(4), 5, [TEN, TEN, TEN, TEN]],
  ['more lines than allowed', TEN.repeat(8), 3, [TEN, TEN, CUT]],
  ['a last line of many narrow characters fits', `${TEN}0123456789abcdefghij`, 2, [TEN, '0123456789abcdefghij']],
  ['wide characters after narrow ones stay inside', `${'a'.repeat(20)}${TEN}${TEN}`, 2, ['a'.repeat(20), CUT]],
  ['the dots fit after narrow characters', 'a'.repeat(30), 1, [`${'a'.repeat(17)}...`]],
  ['no line begins with a blank or a break', `${TEN} 好房\n急售`, 2, [TEN, '好房 急售']],
  ['no line begins with a closing mark', `${TEN}。”好`, 2, ['一二三四五六七八九', '十。”好']],
  ['an emoji is not split', '🏠'.repeat(11), 2, ['🏠'.repeat(10), '🏠']],
  ['no text', '', 2, []],
])('wrapping: %s', (_, text, maxLines, expected) => {
  expect(posterMultilineText(context, text, 16, 160, maxLines).map((line) => line.text)).toEqual(expected)
})
