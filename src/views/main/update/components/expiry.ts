import type { Numeric } from '@/api'
import { formatTime, timeOf } from '@/utils'

/** So many calendar days later, at the same hour. An expiry that has passed stays the base; without one it is now. */
export function expiryAfter(expiry: string | undefined, days: Numeric): string {
  const date = new Date(timeOf(expiry) || Date.now())
  date.setDate(date.getDate() + (Number(days) || 0))
  return formatTime(date, 'y-m-d h:i:s')
}
