/** What a row can give as its `trace`: where the portal shows whether a post was done. */
import { get } from './base'
import type { Params, Row } from './types'

type Trace = (sent: Params) => Promise<{ data: unknown } | undefined>

const NEWEST_FIRST = { order: 'created_at.desc' }

const read = async <Data>(path: string, query: Params) =>
  (await get<Data>(path, query, { keep: true, quiet: true })).data

/** The newest record of a list to which the post adds one. */
export const newestIn =
  (path: string, ...fields: string[]): Trace =>
  async () => {
    const [newest] = await read<Row[]>(path, NEWEST_FIRST)
    return { data: Object.fromEntries(['id', ...fields].map((field) => [field, newest?.[field]])) }
  }

/** A field of the record that the post changes, in the list where it stands. */
export const fieldIn =
  (path: string, field: string): Trace =>
  async ({ id }) => {
    const row = (await read<Row[]>(path, { ...NEWEST_FIRST, p: 100 })).find((each) => String(each.id) === String(id))
    return row && { data: { [field]: row[field] } }
  }

/** A field of a record that is known by the same `key` as the post. */
export const fieldOf =
  (path: string, field: string, key?: string): Trace =>
  async (sent) => ({ data: { [field]: (await read<Row>(path, key ? { [key]: sent[key] } : {}))[field] } })
