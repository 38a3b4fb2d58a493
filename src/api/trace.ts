/** What a row can give as its `trace`: where the portal shows whether a post was done. */
import { get } from './base'
import { session } from './request'
import type { CallOptions } from './special'
import type { Params, Row } from './types'

type Trace = NonNullable<CallOptions['trace']>
type Ask = (sent: Params) => Params

const NEWEST_FIRST = { order: 'created_at.desc' }

/** Reads that path, and gives what `find` makes of it. Nothing means that it tells nothing. */
export const look =
  <Data>(path: string, ask: Ask, find: (data: Data, sent: Params) => Row | undefined): Trace =>
  async (sent) => {
    const found = find((await get<Data>(path, ask(sent), { keep: true, quiet: true })).data, sent)
    return found && { data: found }
  }

/** The newest record of a list to which the post adds one. A visitor has no list. `ask` names whose list it is. */
export const newestIn =
  (path: string, ask: Ask = () => ({}), ...fields: string[]): Trace =>
  async (sent) =>
    session.user()
      ? look<Row[]>(
          path,
          () => ({ ...NEWEST_FIRST, ...ask(sent) }),
          ([newest]) => Object.fromEntries(['id', ...fields].map((field) => [field, newest?.[field]])),
        )(sent)
      : undefined

/** A field of the record that the post changes, in the list where it stands. The post names it by `key`. */
export const fieldIn = (path: string, field: string, key = 'id') =>
  look<Row[]>(
    path,
    () => ({ ...NEWEST_FIRST, p: 100 }),
    (rows, sent) => {
      const row = rows.find(({ id }) => String(id) === String(sent[key]))
      return row && { [field]: row[field] }
    },
  )

/** A field of a record that is known by the same `key` as the post. */
export const fieldOf = (path: string, field: string, key?: string) =>
  look<Row>(
    path,
    (sent) => (key ? { [key]: sent[key] } : {}),
    (record) => ({ [field]: record[field] }),
  )

/** Whether the user is among the people whom a path tells of. */
export const selfIn = <Data>(path: string, ask: Ask, people: (data: Data) => (Row | null | undefined)[] | undefined) =>
  look<Data>(path, ask, (data) => {
    const { id, nickname } = session.user() ?? {}
    const isSelf = (person?: Row | null) =>
      person?.id === undefined ? !!nickname && person?.nickname === nickname : String(person.id) === String(id)
    return { joined: !!people(data)?.some(isSelf) }
  })
