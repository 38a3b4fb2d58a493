/** Damages successful responses, like a careless or hostile server. Records always keep their `id`. */
import { createHash } from 'node:crypto'
import type { Envelope } from './answer'

type Spoiler = (value: unknown, place: string) => unknown

const LONG = `${'Wm0'.repeat(25)}${'很长的文字'.repeat(20)}`
const MARKUP = `"'><img src="data:," onerror="ran=1"><script>ran=1</script><a href="javascript:ran=1">链接</a>`

const isNested = (value: unknown): value is object => typeof value === 'object' && !!value

/** Whether a value is text for people, not a key, a date or a URL. */
const isProse = (value: unknown) =>
  typeof value === 'string' && /\p{Script=Han}/u.test(value) && !/^\w*:?\//.test(value)

const single = {
  /** Sets all plain fields to null. */
  null: (value) => (isNested(value) ? value : null),
  /** Removes all plain fields. */
  missing: (value) => (isNested(value) ? value : undefined),
  /** Sets all lists and records inside a record to null. */
  hollow: (value) => (isNested(value) ? null : value),
  texts: (value) => (typeof value === 'number' ? String(value) : value),
  long: (value) => (isProse(value) ? value + LONG : value),
  markup: (value) => (isProse(value) ? value + MARKUP : value),
} satisfies Record<string, Spoiler>

/** Damages each field in one of these ways. A field is always damaged in the same way. */
const mixed: Spoiler = (value, place) => {
  const ways = Object.values(single)
  return ways[createHash('md5').update(place).digest()[0]! % ways.length]!(value)
}

/** Sets empty dates to zeros, like older servers. */
const zeros: Spoiler = (value, place) =>
  !value && /\.(date_\w+|\w+_(at|date|time|expire))$/.test(place) ? '0000-00-00 00:00:00' : value

/** The ends of the names of fields that contain text, even if it consists of digits: a title "2026", an extension. */
const TEXT_FIELD = /(title|name|content|desc|remark|code|extnum|_no)$/

/** Sends digits as numbers, like some versions of PHP. More than nine digits are a phone number, a code or a long id. */
const numbers: Spoiler = (value, place) =>
  typeof value === 'string' && /^(0|-?[1-9]\d{0,8})$/.test(value) && !TEXT_FIELD.test(place) ? Number(value) : value

const spoilers = { ...single, mixed, zeros, numbers }

/** "empty" is a success without data. "gaps" turns lists into objects with missing indexes, as after filtering them. */
export type Spoiling = keyof typeof spoilers | 'empty' | 'gaps'

export const spoilings = [...Object.keys(spoilers), 'empty', 'gaps'] as Spoiling[]

/** The kinds of damage that lose no data. */
export const lossless: Spoiling[] = ['zeros', 'gaps', 'numbers']

const withGaps = (_key: string, value: unknown) =>
  Array.isArray(value) && value.length ? Object.fromEntries(value.map((item, index) => [index * 2, item])) : value

function spoilFields(value: unknown, spoiler: Spoiler, place: string): unknown {
  if (Array.isArray(value)) return value.map((item, index) => spoilFields(item, spoiler, `${place}.${index}`))
  if (!isNested(value)) return value
  const fields = Object.entries(value).map(([key, field]) => {
    const spoilt = spoiler(field, `${place}.${key}`)
    return [key, key === 'id' ? (spoilt ?? field) : spoilFields(spoilt, spoiler, `${place}.${key}`)]
  })
  return Object.fromEntries(fields)
}

export async function spoil(response: Response, how: Spoiling, path: string): Promise<Response> {
  const answer: Envelope | undefined = await response
    .clone()
    .json()
    .catch(() => undefined)
  // Successful responses have the status "success", except for the site settings, which have none.
  if (!answer || answer.status === 'error') return response
  if (how === 'empty') return Response.json({ ...answer, data: null, meta: undefined })
  if (how === 'gaps') return Response.json(JSON.parse(JSON.stringify(answer), withGaps))
  const [data, meta] = [answer.data, answer.meta].map((part) => spoilFields(part, spoilers[how], path))
  return Response.json({ ...answer, data, meta })
}
