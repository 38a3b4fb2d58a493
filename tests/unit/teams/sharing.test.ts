/*
 * Checks the periods and the chart of the shared statistics; today is passed in, so the clock has
 * no influence.
 */
import { expect, test } from 'vitest'
import { boardDates, chartOf, periodDates } from '@/views/main/share/components/periods'

// Dates with slashes are parsed as local time; with hyphens they would be UTC and could fall on
// another day. On a Sunday the current week still counts as running, so `prevWeek` ends seven days
// earlier.
test.for([
  ['week', '2026/01/03', '2025-12-28', '2026-01-03'],
  // The first date is a Wednesday, the second a Sunday.
  ['prevWeek', '2026/12/23', '2026-12-14', '2026-12-20'],
  ['prevWeek', '2026/12/27', '2026-12-14', '2026-12-20'],
  ['prevWeeks', '2026/12/27', '2026-12-07', '2026-12-13'],
  ['month', '2026/03/01', '2026-03-01', '2026-03-01'],
  ['prevMonth', '2026/01/15', '2025-12-1', '2025-12-31'],
  ['prevMonth', '2028/03/31', '2028-2-1', '2028-02-29'],
] as const)('%s on %s', ([period, today, begin_time, end_time]) =>
  expect(periodDates(period, new Date(today))).toEqual({ begin_time, end_time }),
)

test('the board starts a week, or thirty days, back', () => {
  const today = new Date('2026/01/05')
  expect(boardDates('day', today)).toEqual({ begin_time: '2025-12-29', end_time: '2026-01-05' })
  // Thirty days back from 5 January is 6 December, of which only year and month remain.
  expect(boardDates('month', today)).toEqual({ begin_time: '2025-12', end_time: '2026-01' })
})

test('the chart runs from the oldest day on, without the totals', () => {
  const { categories, series } = chartOf([
    { stats_date: '2026-01-01', view_count: 5 },
    { stats_date: 'all', view_count: 7 },
    { stats_date: '2025-12-31', view_count: 2 },
  ])
  expect(categories).toEqual(['12-31', '01-01'])
  expect(series.at(-1)).toEqual({ name: '浏览人数', data: [2, 5] })
})
