import { timeOf } from './dates'

const isBlank = (value: unknown) => value == null || value === ''

/** Compares two values for sorting: numbers as numbers and dates as dates, even if they are strings. */
export function compare(a: unknown, b: unknown): number {
  const [left, right] = [String(a ?? ''), String(b ?? '')]
  const differences = [Number(left) - Number(right), timeOf(left) - timeOf(right)]
  return differences.find((difference) => !Number.isNaN(difference)) ?? left.localeCompare(right, 'zh')
}

const numbersOf = (text: unknown) => String(text).split(/[,|]/).map(Number)

/** Returns the distance in metres between two points "lng,lat" in the same city. */
export function distance(from: string, to: string): number {
  const [lngA = NaN, latA = NaN] = numbersOf(from)
  const [lngB = NaN, latB = NaN] = numbersOf(to)
  return Math.hypot((lngA - lngB) * Math.cos((latA * Math.PI) / 180), latA - latB) * 111_320
}

const within = (value: number, a: number, b: number) => value >= Math.min(a, b) && value <= Math.max(a, b)

/** The filter operators. Each checks one value of a field. */
const operators: Record<string, (value: string, operand: string) => boolean> = {
  eq: (value, operand) => value === operand,
  lk: (value, operand) => value.toLowerCase().includes(operand.toLowerCase()),
  in: (value, operand) => operand.split(',').includes(value),
  gt: (value, operand) => compare(value, operand) > 0,
  lt: (value, operand) => compare(value, operand) < 0,
  bt(value, operand) {
    // A price or area of 0 is not known yet, so it is in no range.
    if (Number(value) === 0) return false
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

/** Returns the values of a field. Options are represented by their key. */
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
  // Only strings can match partially: "lk:1" on a number or a list of option keys must not find 12.
  const test = operators[operator === 'lk' && typeof field !== 'string' ? 'eq' : operator]
  return values.some((value) => test?.(value, operand))
}

/**
 * Whether a field matches a filter such as "eq:3", "lk:1||lk:3" or "bt:100,150". A filter without an operator is a list
 * of allowed values, separated by ",". Of the terms separated by "||" one must match, but "ne" and "ni" must always
 * match.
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
