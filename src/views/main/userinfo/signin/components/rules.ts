/*
 * Builds the data behind the daily sign-in page: a seven-day strip of points, a sentence with the
 * points rules, and the location that opens a timed task. The functions share no state and turn
 * API records into labels, text or a route. Numeric fields go through `Number` before they are
 * tested or sorted.
 */
import type { Id } from '@/api'
import type { ClockLogRecord, ClockRule, ClockTaskRecord } from '@/api/records/points'
import type { Location, RouteName } from '@/runtime'
import { formatTime } from '@/utils'

/** Returns today and the next six days, with the points for each sign-in. */
export function weekOf({ clock_day_point }: ClockLogRecord, today = new Date()) {
  return Array.from({ length: 7 }, (_, ahead) => {
    // The constructor carries extra days into the next month, so 30 January plus 3 gives 2
    // February.
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() + ahead)
    return { label: ['今天', '明天'][ahead] ?? formatTime(day, 'm.d'), points: clock_day_point?.[ahead] ?? 0 }
  })
}

export function rulesText(rule?: ClockRule): string {
  if (!rule || !Number(rule.value)) return ''
  // `toSorted` leaves `rule.extra` unchanged, and the numeric comparison puts 10 days after 9.
  const steps = (rule.extra ?? [])
    .toSorted((a, b) => Number(a.coherent_days) - Number(b.coherent_days))
    .map((step) => `当连续签到天数达到${step.coherent_days}天后，每日签到可获得${step.award_points}积分。`)
  return `每日签到即可获得${rule.value}积分。${steps.join('')}`
}

const RECORD_PAGES: Partial<Record<string, RouteName>> = {
  houses: 'housesDetail',
  sales: 'saleDetail',
  rents: 'rentDetail',
  news: 'housesNewsDetail',
}
const SHOP_PAGES: Partial<Record<string, RouteName>> = { agent: 'shopBrokerDetail', adviser: 'shopAdviserDetail' }

/** Returns the page with the countdown of a task, or undefined if the task is done. */
export function taskLocation(task: ClockTaskRecord, userId: Id): Location | undefined {
  const { id, task_status, object_type = '', object, bind_param, duration } = task
  const name = object_type === 'users' ? SHOP_PAGES[object?.account_type ?? ''] : RECORD_PAGES[object_type]
  // A type without a page also gives undefined, just like a nonzero status.
  if (Number(task_status) || !name) return undefined
  return { name, query: { id: bind_param, task: [id, Date.now(), userId, duration || 0].join('-') } }
}
