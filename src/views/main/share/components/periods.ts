/** The periods of the share statistics, calculated with the phone's clock. */
import type { ShareDayRecord } from '@/api/records/reach'
import { formatTime, timeOf } from '@/utils'

export const periods = [
  { key: 'week', title: '最近七天' },
  { key: 'prevWeek', title: '上周' },
  { key: 'prevWeeks', title: '上上周' },
  { key: 'month', title: '本月' },
  { key: 'prevMonth', title: '上月' },
] as const

export type Period = (typeof periods)[number]['key']
export type Unit = 'day' | 'month'

/**
 * The Date constructor carries a day below 1 into earlier months, so 3 March minus 5 days gives 26
 * February in a common year.
 */
const daysBefore = (today: Date, days: number, format = 'y-m-d') =>
  formatTime(new Date(today.getFullYear(), today.getMonth(), today.getDate() - days), format)

export function periodDates(period: Period, today = new Date()) {
  const span = (from: number, to: number) => ({ begin_time: daysBefore(today, from), end_time: daysBefore(today, to) })
  // Sunday is 0 in JavaScript and must count as 7, so that weeks run from Monday. On a Wednesday
  // (3), the previous week runs from 9 to 3 days ago, Monday to Sunday.
  const weekday = today.getDay() || 7
  // In January, month -1 becomes December of the year before. The omitted day defaults to 1, so a
  // 31st cannot spill into another month.
  const lastMonth = new Date(today.getFullYear(), today.getMonth() - 1)
  return {
    week: span(6, 0),
    prevWeek: span(weekday + 6, weekday),
    prevWeeks: span(weekday + 13, weekday + 7),
    month: span(today.getDate() - 1, 0),
    prevMonth: {
      begin_time: `${lastMonth.getFullYear()}-${lastMonth.getMonth() + 1}-1`,
      end_time: daysBefore(today, today.getDate()),
    },
  }[period]
}

/** Returns the initial period of the ranking for a unit. */
export function boardDates(unit: Unit, today = new Date()) {
  const [days, format] = unit === 'day' ? [7, 'y-m-d'] : [30, 'y-m']
  return { begin_time: daysBefore(today, days, format), end_time: daysBefore(today, 0, format) }
}

const LINES = [
  ['咨询人数', 'consult_count'],
  ['报名人数', 'enroll_count'],
  ['订阅人数', 'subscribe_count'],
  ['浏览人数', 'view_count'],
] as const

/**
 * The "all" row has no date to sort or label by, so it is dropped. The filter also makes a copy,
 * which keeps the sort from reordering the caller's rows.
 */
export function chartOf(rows: ShareDayRecord[]) {
  const days = rows
    .filter(({ stats_date }) => stats_date !== 'all')
    .sort((a, b) => timeOf(a.stats_date) - timeOf(b.stats_date))
  return {
    categories: days.map(({ stats_date }) => formatTime(stats_date, 'm-d')),
    series: LINES.map(([name, field]) => ({ name, data: days.map((day) => day[field] ?? 0) })),
  }
}
