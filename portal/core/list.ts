import { reply } from './answer'
import type { Context } from './context'
import { compare, matches } from './filter'

export interface Selection<T> {
  /** The fields by which the query can filter, besides those in `fields`. Other keys are ignored. */
  by?: readonly (keyof T & string)[]
  /** The fields in which `search` looks, by default "title". */
  search?: (keyof T & string)[]
  /** Computed fields for filtering and sorting. They override those of the row. */
  fields?: Record<string, (row: T, context: Context) => unknown>
  /** The default order, such as "date_top.desc,id.desc". Without one, the rows keep theirs. */
  order?: string
}

const PAGE_SIZE = 10

/** Removes spaces, because the search bar sends its keyword without them and titles often contain some. */
const unspaced = (text: unknown) => String(text ?? '').replace(/\s/g, '')

/** Returns the rows that match the query's filters and its `search`, sorted by its `order`. */
export function select<T extends object>(context: Context, rows: readonly T[], how: Selection<T> = {}): T[] {
  const { query } = context
  const fields = new Map(Object.entries(how.fields ?? {}))
  const read = (row: T, key: string) => (fields.has(key) ? fields.get(key)?.(row, context) : row[key as keyof T])

  let found = [...rows]
  for (const key of new Set([...(how.by ?? []), ...fields.keys()])) {
    const filter = query[key]
    if (filter) found = found.filter((row) => matches(read(row, key), filter))
  }

  const word = query.search?.replace(/^lk:/, '')
  if (word) {
    const searched = how.search ?? ['title']
    found = found.filter((row) => searched.some((key) => matches(unspaced(read(row, key)), `lk:${unspaced(word)}`)))
  }

  for (const step of (query.order || how.order)?.split(',').reverse() ?? []) {
    const [key = '', direction] = step.split(/[.:]/)
    found.sort((a, b) => compare(read(a, key), read(b, key)) * (direction === 'desc' ? -1 : 1))
  }
  return found
}

const count = (text: string | undefined, otherwise: number) =>
  Number(text) >= 1 ? Math.floor(Number(text)) : otherwise

/** Returns the page of rows for the query's `page` and `p` (rows per page). */
export function pageOf<T>({ query }: Context, rows: readonly T[], size = PAGE_SIZE) {
  const [current_page, per_page] = [count(query.page, 1), count(query.p, size)]
  const skipped = (current_page - 1) * per_page
  const data = rows.slice(skipped, skipped + per_page)
  const last_page = Math.max(1, Math.ceil(rows.length / per_page))
  return {
    data,
    meta: { current_page, last_page, per_page, total: rows.length, from: data.length ? skipped + 1 : null },
  }
}

export interface Paging<T> extends Selection<T> {
  /** Converts a row for the response. By default, the row is sent as it is. */
  view?: (row: T, context: Context) => unknown
  /** The default number of rows per page. */
  size?: number
}

/** Returns the response of a list: filtered, sorted and paged. */
export function paged<T extends object>(context: Context, rows: readonly T[], how: Paging<T> = {}) {
  const { data, meta } = pageOf(context, select(context, rows, how), how.size)
  return reply({ data: data.map((row) => how.view?.(row, context) ?? row), meta })
}
