import { ref } from 'vue'
import { startTimer } from '@/platform/away'

export type Time = string | number | Date | undefined

/** Replaces the dashes in a date from the server, so that "2026-12-05" becomes "2026/12/05". */
function formatTimeType<Value>(value: Value, separator = '/'): Value | string {
  if (!value) return ''
  return typeof value === 'string' ? value.replaceAll('-', separator) : value
}

/** Matches "2026/12/05 08:30:00". Only year and month are required. */
const DATE = /^(\d{4})\/(\d{1,2})(?:\/(\d{1,2}))?(?: (\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?$/

/** Returns milliseconds since 1970; NaN for an invalid time such as "0000-00-00 00:00:00". */
export function timeOf(time: Time): number {
  if (!time) return NaN
  // Do not leave the usual formats to `Date`, because "2026/12" is invalid in WebKit.
  const parts = DATE.exec(String(formatTimeType(time)))?.slice(1)
  if (!parts) return new Date(time).getTime()
  const [year, month, day, hour, minute, second] = parts.map((part, at) => Number(part ?? (at < 3 ? 1 : 0)))
  const isDay = month! >= 1 && month! <= 12 && day! >= 1 && day! <= 31
  return isDay ? new Date(year!, month! - 1, day, hour, minute, second).getTime() : NaN
}

/** Converts an end date to milliseconds since 1970. A date without a time of day ends at 23:59:59. */
export const endOf = (time: Time) =>
  timeOf(typeof time === 'string' && time && !time.includes(':') ? `${time} 23:59:59` : time)

/** The next date on which the app must update what it shows, for example because an offer ends. */
let nextDate = Infinity
/** Increases when an offer ends or another date passes, so that Vue updates the templates that depend on the date. */
const passedDates = ref(0)

let stopTimer = () => {}

function awaitNextDate() {
  stopTimer()
  const left = nextDate - Date.now()
  // Check the time every second. A single long timer would end too late, because timers stop while the phone sleeps.
  if (left >= 0) return void (stopTimer = startTimer(Math.min(left + 1, 1000), awaitNextDate, { restarts: false }))
  nextDate = Infinity
  passedDates.value++
}

/** Returns the milliseconds until `date`. */
function reactiveTimeLeft(date: number): number {
  // Read this ref, because it changes when a date has passed. Vue then updates the templates that call this function.
  void passedDates.value
  const left = date - Date.now()
  if (left > 0 && date < nextDate) {
    nextDate = date
    awaitNextDate()
  }
  return left
}

/* The next three functions compare a date with now. When the result changes, Vue updates the templates that use it. */

/** Whether an expiry date is in the future. */
export const isLaterThanNow = (time: Time) => reactiveTimeLeft(endOf(time)) > 0

/** Whether an expiry date is in the past. False for an empty or invalid date. */
export const hasPassed = (time: Time) => reactiveTimeLeft(endOf(time)) < 0

/** Whether a start time is in the future. */
export const isAhead = (time: Time) => reactiveTimeLeft(timeOf(time)) > 0

function ago(seconds: number): string {
  if (seconds < 30) return '刚刚'
  if (seconds < 3600) return `${Math.ceil(seconds / 60)}分钟前`
  if (seconds < 86_400) return `${Math.ceil(seconds / 3600)}小时前`
  return `${Math.ceil(seconds / 86_400)}天前`
}

/**
 * Formats a time with a pattern such as "y-m-d h:i:s". Without a pattern, or if the time is less than `days` days ago,
 * returns a text like "3小时前".
 */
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

/** Formats the time of an appointment, such as "12月30日 周三 15:49". Only distant dates have a year. */
export function formatAppointment(time: Time): string {
  const date = new Date(timeOf(time))
  if (Number.isNaN(date.getTime())) return ''
  const isDistant = Math.abs(date.getTime() - Date.now()) > 180 * 86_400_000
  const day = `${date.getMonth() + 1}月${date.getDate()}日 周${'日一二三四五六'[date.getDay()]}`
  return `${isDistant ? `${date.getFullYear()}年` : ''}${day} ${formatTime(time, 'h:i')}`
}
