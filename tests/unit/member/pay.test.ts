/*
 * Checks that usedPoints turns an order's JSON attributes into a number of points, with 0 for
 * broken, empty or missing JSON.
 */
import { expect, test } from 'vitest'
import { usedPoints } from '@/views/main/components/order/good'

test.each([
  ['{"user_point":1000}', 1000],
  ['{"user_point":"300"}', 300],
  ['{"user_point":', 0],
  ['null', 0],
  ['[]', 0],
  ['', 0],
  [undefined, 0],
])('the attributes %j hold %i points', (good_attrs, points) => {
  expect(usedPoints({ good_attrs })).toBe(points)
})
