import { codes, refuse } from './answer'
import { daysAgo } from './dates'

/** The data of a running portal. A request's context contains it, too. */
export interface Db {
  readonly memory: Map<unknown, unknown>
}

/** Declares a value that each portal has for itself. It is created when first used, and again after a reset. */
export function state<T>(seed: (db: Db) => T): (db: Db) => T {
  const read = ({ memory }: Db): T => {
    if (!memory.has(read)) memory.set(read, seed({ memory }))
    return memory.get(read) as T
  }
  return read
}

/** The initial data of new portals. It is only reused for a minute, because some rows contain times relative to now. */
const start = { memory: new Map(), madeAt: 0 }

function atStart(): Db {
  if (Date.now() - start.madeAt > 60_000) Object.assign(start, { memory: new Map(), madeAt: Date.now() })
  return start
}

export interface Row {
  id: number
}

export interface Table<T extends Row> {
  /** Returns the stored rows, not copies: changes to them are kept. */
  all(db: Db): T[]
  find(db: Db, id: unknown): T | undefined
  /** Also finds a deleted row, because other records may still refer to it. */
  findWithDeleted(db: Db, id: unknown): T | undefined
  /** Like `find`, but refuses the request when the row is missing. */
  get(db: Db, id: unknown, where?: (row: T) => boolean): T
  /** Inserts a row at the front, with a new id and the current time. */
  insert(db: Db, fields: Omit<T, 'id' | 'created_at'> & Partial<T>): T
  remove(db: Db, row: T): void
}

/** Declares a table. `model` is its name in error messages. */
export function table<T extends Row>(model: string, seed: (db: Db) => T[] = () => []): Table<T> {
  const seeded = state(seed)
  const all = state(() => structuredClone(seeded(atStart())))
  const ids = state((db) => ({ last: Math.max(0, ...all(db).map((row) => row.id)) }))
  const find = (db: Db, id: unknown) => all(db).find((row) => row.id === Number(id))
  const removed = state((): T[] => [])
  const nextId = (db: Db) => ++ids(db).last

  return {
    all,
    find,
    findWithDeleted: (db, id) => find(db, id) ?? removed(db).find((row) => row.id === Number(id)),
    get(db, id, where = () => true) {
      const row = find(db, id)
      return row && where(row)
        ? row
        : refuse(`No query results for model [${model}] ${id ?? ''}`.trim(), codes.noRecord)
    },
    insert(db, fields) {
      const row = { created_at: daysAgo(0), ...fields, id: nextId(db) } as unknown as T
      all(db).unshift(row)
      return row
    },
    remove(db, row) {
      // Read the last id before the row is removed, so that its id is never used again.
      ids(db)
      const at = all(db).indexOf(row)
      if (at >= 0) removed(db).push(...all(db).splice(at, 1))
    },
  }
}
