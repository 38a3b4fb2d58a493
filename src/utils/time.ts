export type Time = string | number | Date | null | undefined

/** A server date text in a form that every engine reads, and reads as local time. */
function formatTimeType<Value>(value: Value, separator = '/'): Value | string {
  if (!value) return ''
  return typeof value === 'string' ? value.replaceAll('-', separator) : value
}

/** Milliseconds since 1970; NaN for what is no time, such as "0000-00-00 00:00:00". */
export function timeOf(time: Time): number {
  return time ? new Date(formatTimeType(time)).getTime() : NaN
}

/** Whether a date of expiry is still to come. */
export const isLaterThanNow = (time: Time) => timeOf(time) > Date.now()

function ago(seconds: number): string {
  if (seconds < 30) return '刚刚'
  if (seconds < 3600) return `${Math.ceil(seconds / 60)}分钟前`
  if (seconds < 86_400) return `${Math.ceil(seconds / 3600)}小时前`
  return `${Math.ceil(seconds / 86_400)}天前`
}

/** A time by a pattern of y m d h i s; as "3小时前" when there is no pattern, or it lies less than `days` back. */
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
