import type { Numeric } from '@/api'
import { formatTime, timeOf } from '@/utils'

/** So many calendar days later, at the same hour. One that has passed, or none, is prolonged from now. */
export function expiryAfter(expiry: string | undefined, days: Numeric): string {
  const date = new Date(Math.max(timeOf(expiry) || 0, Date.now()))
  date.setDate(date.getDate() + (Number(days) || 0))
  return formatTime(date, 'y-m-d h:i:s')
}
