import { timeOf } from './dates'

const isBlank = (value: unknown) => value == null || value === ''

/** Orders numbers as numbers and dates as dates, also when they come as texts. */
export function compare(a: unknown, b: unknown): number {
  const [left, right] = [String(a ?? ''), String(b ?? '')]
  const differences = [Number(left) - Number(right), timeOf(left) - timeOf(right)]
  return differences.find((difference) => !Number.isNaN(difference)) ?? left.localeCompare(right, 'zh')
}

const numbersOf = (text: unknown) => String(text).split(/[,|]/).map(Number)

/** The metres between two points "lng,lat" of one city. */
export function distance(from: string, to: string): number {
  const [lngA = NaN, latA = NaN] = numbersOf(from)
  const [lngB = NaN, latB = NaN] = numbersOf(to)
  return Math.hypot((lngA - lngB) * Math.cos((latA * Math.PI) / 180), latA - latB) * 111_320
}

const within = (value: number, a: number, b: number) => value >= Math.min(a, b) && value <= Math.max(a, b)

/** Each is asked about one value of a field. */
const operators: Record<string, (value: string, operand: string) => boolean> = {
  eq: (value, operand) => value === operand,
  lk: (value, operand) => value.toLowerCase().includes(operand.toLowerCase()),
  in: (value, operand) => operand.split(',').includes(value),
  gt: (value, operand) => compare(value, operand) > 0,
  lt: (value, operand) => compare(value, operand) < 0,
  bt(value, operand) {
    const [from, to] = operand.split(',')
    const last = to?.replace(/^\d{4}([-/]\d+){2}$/, '$& 23:59:59')
    return (!from || compare(value, from) >= 0) && (!last || compare(value, last) <= 0)
  },
  ds: (value, operand) => distance(value, operand) <= (numbersOf(operand)[2] ?? 0),
  wr(value, operand) {
    const [lng = NaN, lat = NaN] = numbersOf(value)
    const [lngA = NaN, latA = NaN, lngB = NaN, latB = NaN] = numbersOf(operand)
    return within(lng, lngA, lngB) && within(lat, latA, latB)
  },
}

const opposites: Record<string, string> = { ne: 'eq', ni: 'in' }

/** A field's values: the items of a list, options by their key. */
function valuesOf(field: unknown): string[] {
  return [field]
    .flat()
    .map((item) => (item && typeof item === 'object' && 'key' in item ? item.key : item))
    .filter((item) => !isBlank(item))
    .map(String)
}

function holds(field: unknown, operator: string, operand: string): boolean {
  const values = valuesOf(field)
  if (operator === 'nl') return values.length === 0
  // Only a text has parts: "lk:1" on a number or on a list of option keys must not find 12.
  const test = operators[operator === 'lk' && typeof field !== 'string' ? 'eq' : operator]
  return values.some((value) => test?.(value, operand))
}

/**
 * Whether a field passes a filter such as "eq:3", "lk:1||lk:3" or "bt:100,150". A bare value, or several joined by
 * ",", must be equal. Of the terms joined by "||" one must hold, and every "ne" and "ni".
 */
export function matches(field: unknown, filter: string): boolean {
  const wanted: boolean[] = []
  for (const term of filter.split('||')) {
    const [, operator = 'in', operand = term] = /^([a-z]{2}):(.*)$/s.exec(term) ?? []
    const opposite = opposites[operator]
    if (!opposite) wanted.push(holds(field, operator, operand))
    else if (holds(field, opposite, operand)) return false
  }
  return wanted.length === 0 || wanted.includes(true)
}
