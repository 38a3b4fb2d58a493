import { expect, test } from 'vitest'
import { legible, textOn } from '@/utils/legible'

test('a colour in which small text is too pale grows darker, and no more than it must', () => {
  expect(legible('#DD2222')).toBe('rgb(221 34 34)')
  expect(legible('#f90')).toBe('rgb(157 93 0)')
  expect(legible('#fff')).toBe('rgb(113 113 113)')
  expect(legible('var(--blue)')).toBe('var(--blue)')
})

test('text is white on a dark ground, and a dark shade of a bright one', () => {
  expect(textOn('#DD2222')).toBe('#fff')
  expect(textOn('#00CB81')).toBe('rgb(0 79 48)')
  expect(textOn('#fff')).toBe('rgb(113 113 113)')
  expect(textOn('rgb(255 255 255 / 18%)')).toBe('#fff')
})
