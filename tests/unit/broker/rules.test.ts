/*
 * Checks the pure rules behind paid promotion: the discounted amount, the accepted spelling of
 * days and times, and the items built from numbered settings.
 */
import { expect, test } from 'vitest'
import { amountOf } from '@/utils/money'
import { isDayCount, isTimeList } from '@/views/main/promotion/components/promotions'
import { itemsOf } from '@/views/main/top/components/items'

// The discount is the percentage to be paid, and 120 is not capped. 2.01 at 50 percent is 1.005,
// which must become 1.01 although `toFixed(2)` on that number gives 1.00.
test.each([
  [30, 100, '30.00'],
  ['99', '85', '84.15'],
  [2.01, 50, '1.01'],
  [10, 120, '12.00'],
])('a plan of %s yuan at %s percent costs %s', (price, discount, amount) => {
  expect(amountOf({ price, discount })).toBe(amount)
})

test('days and times are taken only as they should be written', () => {
  expect(['7', '10', '0', '05', '1.5', '-1', ''].filter(isDayCount)).toEqual(['7', '10'])
  const right = ['00:00', '23:59', '08:00,08:00']
  expect([...right, '8:00', '24:00', '08:60', '08:00,', '08:00, 13:00'].filter(isTimeList)).toEqual(right)
})

test('the items of the page for pins are sorted by number, and need a title', () => {
  const settings = {
    top_info_2: '乙\n说明',
    top_info_2_image: 'b.png',
    top_info_3_image: 'c.png',
    top_info_4: '',
    top_info_1: '甲',
    top_ys_1: '丙',
  }
  expect(itemsOf(settings, 'top_info_')).toEqual([
    { title: '甲', tips: '' },
    { title: '乙', tips: '说明', thumb: 'b.png' },
  ])
})
