/*
 * Pins the helpers behind the housing market and price pages: percent change, month names, ranking
 * of regions, and the certificate search. The tests are independent and pass fixed dates in as
 * arguments, so the real clock plays no part. In the search tests one form object goes through
 * searchOf, which gives both a readable summary and the request parameters.
 */
import { expect, test } from 'vitest'
import { changeMark } from '@/utils'
import { dateRefusal, emptySearch, searchOf } from '@/views/house/certificate/components/search'
import { lastMonthRange } from '@/views/house/components/market/market'
import {
  changeText,
  contrastLabels,
  contrastRatio,
  lastMonth,
  rankRegions,
} from '@/views/house/components/price/figures'

// The change is in percent of the earlier count, to two decimals: (80 - 120) / 120 gives -33.33.
// Growth from 0 has no ratio, while 0 against 0 counts as no change.
test.each([
  [120, 80, 50],
  [80, 120, -33.33],
  [107, 100, 7],
  [5, 0, undefined],
  [0, 0, 0],
])('%i deals against %i', (now, before, change) => {
  expect(contrastRatio(now, before)).toBe(change)
})

test('the month before, and what it is called', () => {
  // Months count from 0 here. The 31st is the hard case, as stepping back a month by date alone
  // would overflow a shorter month.
  const january = new Date(2027, 0, 31)
  expect([lastMonth(january), lastMonthRange(january)]).toEqual(['2026-12', '2026-12.01-12.31'])
  expect(lastMonthRange(new Date(2024, 2, 31))).toBe('2024-02.01-02.29')
  expect(contrastLabels('2026-12', january)).toEqual({ now: '2026年12月', before: '2025年12月' })
  expect(contrastLabels('2027-01', january)).toEqual({ now: '今年01月', before: '去年01月' })
})

test('a change keeps its sign', () => {
  expect(['3', -1.2, 0, undefined].map(changeMark)).toEqual(['3%↑', '1.2%↓', '持平', '持平'])
  expect([3, '-1.2', 0, undefined].map(changeText)).toEqual(['3%↑', '-1.2%↓', '持平-', '持平-'])
})

test('regions rank by their change, and their bars measure against the highest price', () => {
  // Ratios compare as numbers, since '10' as text would sort below '9'. The two nines tie and also
  // swap when reversed. The highest price is 400, so 100 gives a 25% bar.
  const regions = [
    ['9', 100],
    ['10', 200],
    [-1, 0],
    [9, 400],
  ].map(([ratio, price_dj], id) => ({ id, title: '', ratio, price_dj }))
  const bars = (reversed: boolean) => rankRegions(regions, reversed).map(({ id, percentage }) => `${id} ${percentage}`)
  expect(bars(false)).toEqual(['1 50%', '0 25%', '3 100%', '2 0%'])
  expect(bars(true)).toEqual(['2 0%', '3 100%', '0 25%', '1 50%'])
})

test('a search among the certificates takes dates only as a whole range', () => {
  const typed = { ...emptySearch(), house_title: '春风', house_developer: '青禾', start: '2024-05-01' }
  expect(searchOf(typed).summary).toBe('企业:青禾,楼盘:春风')
  expect(searchOf({ ...typed, end: '2024-06-01' }).params).toEqual({
    category: 'yushouzheng',
    house_developer: 'lk:青禾',
    house_title: 'lk:春风',
    cert_checked_date: 'bt:2024-05-01,2024-06-01 23:59:59',
  })
})

test.each([
  [{}, 'end', '请先选择开始时间'],
  [{}, 'start', undefined],
  [{ start: '2024-05-03' }, 'end', '结束时间不可小于开始时间'],
  [{ end: '2024-05-01' }, 'start', '开始时间不可大于结束时间'],
  [{ end: '2024-05-02' }, 'start', undefined],
] as const)('with %j, 2024-05-02 as the %s', (range, side, refusal) => {
  expect(dateRefusal({ ...emptySearch(), ...range }, side, '2024-05-02')).toBe(refusal)
})
