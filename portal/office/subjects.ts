/** What a lead or a client is about. */
import { houses } from '../city/houses'
import { markets } from '../city/listings'
import { users } from '../city/users'
import type { Db, Table } from '../core'

export interface Subject {
  id: number
  title?: string
  name?: string
  thumb?: string
  user_id?: number
  adviser_ids?: number[]
}

const subjects: Record<string, Pick<Table<Subject>, 'findWithDeleted'>> = { ...markets, houses, users }

/** The project, listing or shop that `object_type` and `object_id` name, even when it has been deleted since. */
export function subjectOf(db: Db, { object_type, object_id }: { object_type?: unknown; object_id?: unknown }) {
  return Object.hasOwn(subjects, String(object_type))
    ? subjects[String(object_type)]?.findWithDeleted(db, object_id)
    : undefined
}
