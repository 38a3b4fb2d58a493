export const HOUR = 3_600_000

const two = (value: number) => String(value).padStart(2, '0')

/** Formats a time like the server, in local time: "2024-05-01 09:30:00". */
export function dateTime(moment: Date | number = Date.now()): string {
  const at = new Date(moment)
  const day = [at.getFullYear(), at.getMonth() + 1, at.getDate()].map(two).join('-')
  return `${day} ${[at.getHours(), at.getMinutes(), at.getSeconds()].map(two).join(':')}`
}

export const hoursAgo = (hours: number) => dateTime(Date.now() - hours * HOUR)
export const daysAgo = (days: number) => hoursAgo(days * 24)
export const inDays = (days: number) => daysAgo(-days)

/** Returns a time so many days ago. It is within working hours, and differs between records. */
export const atWork = (days: number, id: number) =>
  dateTime(new Date(Date.now() - days * 24 * HOUR).setHours(9 + ((id * 7) % 10), (id * 13) % 60, (id * 29) % 60))

/** Returns the day of a date and time: "2024-05-01". */
export const dayOf = (text: string) => text.slice(0, 10)

/** Returns the month so many months ago: "2024-05". */
export function monthsAgo(months: number): string {
  const today = new Date()
  return dateTime(new Date(today.getFullYear(), today.getMonth() - months)).slice(0, 7)
}

/** Parses a date, with or without leading zeros and time. Returns milliseconds, or NaN for any other text. */
export function timeOf(text: string): number {
  const parts = /^(\d{4})[-/](\d\d?)(?:[-/](\d\d?))?(?: (\d\d?):(\d\d?)(?::(\d\d?))?)?$/.exec(text)
  if (!parts) return NaN
  const part = (at: number, missing = 0) => Number(parts[at] ?? missing)
  return new Date(part(1), part(2) - 1, part(3, 1), part(4), part(5), part(6)).getTime()
}
