import type { Numeric } from '@/api'
import { formatTime, timeOf } from '@/utils'

/** Adds calendar days to an expiry, even if it has passed. If it is missing, adds them to the current time. */
export function expiryAfter(expiry: string | undefined, days: Numeric): string {
  const date = new Date(timeOf(expiry) || Date.now())
  date.setDate(date.getDate() + (Number(days) || 0))
  return formatTime(date, 'y-m-d h:i:s')
}
