/** Formats values for templates, with their units, and "-" or a fallback for a missing value. */
import type { Numeric } from '@/api'
import { useGlobalStore } from '@/store'
import { inWords, SQM, unitPrice } from './presenters'
import { is400 } from './values'

type Value = Numeric | undefined | false

export const zelDefault = (value: Value, fallback?: Value) => String(value || fallback || '-')

/** The server may send an unset amount as the text "0". */
export const zelCzj = (value: Value, unit: string | null = '', fallback?: Value) =>
  value && value !== '0' ? `${value}${unit ?? ''}` : zelDefault(fallback)

export const zelDw = zelCzj
export const zelMj = (value: Value, fallback?: Value) => zelCzj(value, SQM, fallback)
export const zelZj = (value: Value, fallback?: Value) => zelCzj(value, '万', fallback)
export const zelDj = (value: Value, fallback?: Value) => inWords(unitPrice(value || 0, zelDefault(fallback)))

/** Formats a 400 number by the site's pattern, such as "3-3-4". The last group contains all remaining digits. */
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
