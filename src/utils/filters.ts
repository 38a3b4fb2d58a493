/** Formats values for display, for example an area as "89㎡". By default, a missing value becomes "-". */
import type { Numeric } from '@/api'
import { useGlobalStore } from '@/store'
import { inWords, SQM, unitPrice } from './presenters'
import { is400 } from './values'

type Value = Numeric | undefined | false

export const zelDefault = (value: Value, fallback?: Value) => String(value || fallback || '-')

/** Formats an amount with its unit. The server may send the text "0" for an amount that is not set. */
export const zelCzj = (value: Value, unit: string | null = '', fallback?: Value) =>
  value && value !== '0' ? `${value}${unit ?? ''}` : zelDefault(fallback)

export const zelDw = zelCzj
export const zelMj = (value: Value, fallback?: Value) => zelCzj(value, SQM, fallback)
export const zelDj = (value: Value, fallback?: Value) => inWords(unitPrice(value || 0, zelDefault(fallback)))

/** Formats a phone number that starts with 400. The site's pattern "3-3-4" gives "400-123-4567". */
export function zelPhone(value: Value, fallback = ''): string {
  if (!value) return fallback
  const number = String(value)
  const pattern = String(useGlobalStore().getGlobalControl['house_config.format_400_phone'] ?? '')
  const groups = pattern.match(/\d+/g)?.length
  if (!is400(number) || !groups) return number

  let taken = 0
  let group = 0
  return pattern.replace(/\d+/g, (length) => {
    const takesRest = ++group === groups && groups > 1
    return number.slice(taken, takesRest ? undefined : (taken += Number(length)))
  })
}
