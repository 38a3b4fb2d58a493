import { ref } from 'vue'

export type Time = string | number | Date | undefined

/** Replaces the dashes in a server date with slashes. */
function formatTimeType<Value>(value: Value, separator = '/'): Value | string {
  if (!value) return ''
  return typeof value === 'string' ? value.replaceAll('-', separator) : value
}

/** Matches "2026/12/05 08:30:00". Only year and month are required. */
const DATE = /^(\d{4})\/(\d{1,2})(?:\/(\d{1,2}))?(?: (\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?$/

/** Returns milliseconds since 1970; NaN for an invalid time such as "0000-00-00 00:00:00". */
export function timeOf(time: Time): number {
  if (!time) return NaN
  // Parse it here, because browsers differ: WebKit does not accept "2026/12".
  const parts = DATE.exec(String(formatTimeType(time)))?.slice(1)
  if (!parts) return new Date(time).getTime()
  const [year, month, day, hour, minute, second] = parts.map((part, at) => Number(part ?? (at < 3 ? 1 : 0)))
  const isDay = month! >= 1 && month! <= 12 && day! >= 1 && day! <= 31
  return isDay ? new Date(year!, month! - 1, day, hour, minute, second).getTime() : NaN
}

/** Returns the end of a period. A date without a time includes that day. */
export const endOf = (time: Time) =>
  timeOf(typeof time === 'string' && time && !time.includes(':') ? `${time} 23:59:59` : time)

/** Changes when a date passes that `reactiveTimeLeft` was asked about. */
const passedDates = ref(0)
let nextDate = Infinity

/** Polls, because the timers of a sleeping phone stand still. */
function awaitNextDate() {
  if (Date.now() <= nextDate) return void setTimeout(awaitNextDate, 1000)
  nextDate = Infinity
  passedDates.value++
}

/** Returns the milliseconds until `date`. A template or `computed` that calls it is updated when the date passes. */
function reactiveTimeLeft(date: number): number {
  const left = date - Date.now()
  if (passedDates.value >= 0 && left > 0 && date < nextDate) {
    const isAwaited = nextDate < Infinity
    nextDate = date
    if (!isAwaited) awaitNextDate()
  }
  return left
}

/** Whether a date of expiry is still to come. Reactive: a template that asks is updated when the date passes. */
export const isLaterThanNow = (time: Time) => reactiveTimeLeft(endOf(time)) > 0

/** Whether a date of expiry has passed; an empty or unreadable one has not. Reactive, as `isLaterThanNow`. */
export const hasPassed = (time: Time) => reactiveTimeLeft(endOf(time)) < 0

/** Whether a beginning is still to come. Reactive, as `isLaterThanNow`. */
export const isAhead = (time: Time) => reactiveTimeLeft(timeOf(time)) > 0

function ago(seconds: number): string {
  if (seconds < 30) return '刚刚'
  if (seconds < 3600) return `${Math.ceil(seconds / 60)}分钟前`
  if (seconds < 86_400) return `${Math.ceil(seconds / 3600)}小时前`
  return `${Math.ceil(seconds / 86_400)}天前`
}

/** Formats a time with a pattern of y m d h i s, or as "3小时前" without a pattern or if it is less than `days` ago. */
export function formatTime(time: Time, format?: string, days?: number): string {
  const date = new Date(timeOf(time))
  if (Number.isNaN(date.getTime())) return ''
  const seconds = (Date.now() - date.getTime()) / 1000
  if (!format || (days && seconds < days * 86_400)) return ago(seconds)

  const parts: Record<string, number> = {
    y: date.getFullYear(),
    m: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    i: date.getMinutes(),
    s: date.getSeconds(),
  }
  return format.replace(/[ymdhis]/g, (letter) => String(parts[letter]).padStart(2, '0'))
}
