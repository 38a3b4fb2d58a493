import type { Numeric } from '@/api'
import { formatTime, timeOf } from '@/utils'

/** Returns the expiry that many calendar days later, at the same hour. Only a missing one counts from now. */
export function expiryAfter(expiry: string | undefined, days: Numeric): string {
  const date = new Date(timeOf(expiry) || Date.now())
  date.setDate(date.getDate() + (Number(days) || 0))
  return formatTime(date, 'y-m-d h:i:s')
}
