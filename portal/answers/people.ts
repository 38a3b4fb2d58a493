import type { PersonRecord } from '@/api/records/person'
import { person, users } from '../city/users'
import type { Db, Sent } from '../core'

/** Returns a user's data for embedding in another record, or null if there is no such user. */
export function personOf(db: Db, id: unknown): Sent<PersonRecord> | null {
  const user = users.find(db, id)
  if (!user) return null
  const open = person(user, db)
  const { nickname, name, avatar, phone, account_type_key, role_title, yx_accid, agency_id, agency_name } = open
  const agency = users.find(db, agency_id)
  return {
    id: user.id,
    nickname,
    name,
    avatar,
    phone,
    account_type_key,
    role_title,
    yx_accid,
    agency_id,
    agency_name,
    agency: agency ? { company: agency.company, nickname: agency.nickname } : null,
  }
}
