/** The subjects of leads and clients. */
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

/** Returns the project, listing or shop with this type and id, even if it has been deleted. */
export function subjectOf(db: Db, { object_type, object_id }: { object_type?: unknown; object_id?: unknown }) {
  return Object.hasOwn(subjects, String(object_type))
    ? subjects[String(object_type)]?.findWithDeleted(db, object_id)
    : undefined
}
