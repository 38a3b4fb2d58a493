/** What a row can give as its `trace`: where the portal shows that a post was done. */
import { parseBody } from '@/platform/http'
import { get } from './base'
import { session } from './request'
import type { CallOptions } from './special'
import type { Params, Row } from './types'

type OfPost = (sent: Params) => Params

/** A yes is 1. A no, an empty text and a missing field are one. */
const plain = (value: unknown) => (value === true ? 1 : value || 0)

/** Whether a record says all of that; a list does if one of its entries does. What is wanted undefined says nothing. */
function says(record: unknown, wanted: unknown): boolean {
  if (Array.isArray(record)) return record.some((each) => says(each, wanted))
  if (!wanted || typeof wanted !== 'object') return plain(record) === plain(wanted) || Number(record) === Number(wanted)
  const fields = (typeof record === 'string' ? parseBody(record) : record) as Row | undefined
  return !!fields && Object.entries(wanted).every(([key, value]) => value === undefined || says(fields[key], value))
}

/** Looks on a path for the record that says what the post said, or what it leads to. */
export const recordAt =
  (path: string, ask: OfPost, wanted: OfPost): NonNullable<CallOptions['trace']> =>
  async (sent, earlier) => {
    const { data } = await get<Row | Row[]>(path, ask(sent), { keep: true, quiet: true })
    const found = [data].flat().find((record) => says(record, wanted(sent)))
    return earlier && found?.id === earlier.id ? undefined : found
  }

/** The newest such record of a list. `ask` names whose list it is. */
export const newestIn = (path: string, wanted: OfPost, ask: OfPost = () => ({})) =>
  recordAt(path, (sent) => ({ order: 'created_at.desc', p: 100, ...ask(sent) }), wanted)

/** For a `newestIn`: what the post says in these fields. */
export const same =
  (...fields: string[]): OfPost =>
  (sent) =>
    Object.fromEntries(fields.map((field) => [field, sent[field]]))

/** The record that the post names, once it is in that state. */
export const stateIn = (path: string, state: Params | OfPost) =>
  newestIn(path, (sent) => ({ id: sent.id, ...(typeof state === 'function' ? state(sent) : state) }))

/** For whom a post is done. */
export const me = () => session.user() ?? {}
