/*
 * Checks the figures of a floor plan, from price, area and down payment to the monthly instalment.
 * 10000 × 100 is 100万; three tenths down leave 70万, which at 4.9% over 360 equal instalments costs
 * 3715 a month.
 */
import { expect, test } from 'vitest'
import { rateOf, tilesOf, yuegongComputer } from '@/views/house/door/components/figures'

test.each([
  [{ dj: 10000, mj: 100, ratio: 3 }, '10000元/㎡ 100.00万/套 100㎡', '3成约30.00万，月供约3715元/月'],
  // 3056.99 is rounded down.
  [{ dj: '8000', mj: '90', ratio: '2' }, '8000元/㎡ 72.00万/套 90㎡', '2成约14.40万，月供约3056元/月'],
  [{ dj: '', mj: 90, ratio: 3 }, '待定 - 90㎡', ''],
  [{ dj: '0', mj: 90, ratio: 3 }, '待定 - 90㎡', ''],
  [{ dj: 8000, ratio: 3 }, '8000元/㎡ - -', ''],
  [{ dj: 8000, mj: 90 }, '8000元/㎡ 72.00万/套 90㎡', ''],
])('what %o costs', (plan, tiles, estimate) => {
  expect(tilesOf(plan).map(({ value, unit = '' }) => value + unit)).toEqual(tiles.split(' '))
  expect(yuegongComputer(plan, 4.9)).toBe(estimate)
})

// A setting of '0' or none falls back to 4.9, so both give 3715 again.
test.each([
  ['3.5', '3成约30.00万，月供约3143元/月'],
  ['0', '3成约30.00万，月供约3715元/月'],
  [undefined, '3成约30.00万，月供约3715元/月'],
])('the monthly payment if the site has set the interest rate to %j', (setting, estimate) =>
  expect(yuegongComputer({ dj: 10000, mj: 100, ratio: 3 }, rateOf(setting))).toBe(estimate),
)
