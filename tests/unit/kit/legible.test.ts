/*
 * Checks that `legible` darkens only colours too pale for small text and returns a CSS variable,
 * whose value it cannot read, unchanged.
 */
import { expect, test } from 'vitest'
import { legible } from '@/utils/legible'

test('a colour in which small text is too pale grows darker, and no more than it must', () => {
  expect(legible('#DD2222')).toBe('rgb(221 34 34)')
  expect(legible('#f90')).toBe('rgb(190 77 0)')
  expect(legible('#fff')).toBe('rgb(111 111 111)')
  expect(legible('var(--blue)')).toBe('var(--blue)')
})
