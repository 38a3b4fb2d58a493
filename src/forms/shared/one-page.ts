import type { FormFieldRecord } from '@/api/records/form'
import type { FormSwitch } from '../types'
import { picksId } from './common'

/** A one-page form shows its fields as they are listed, whatever block they have in the full forms. */
export const asListed = (fields: FormFieldRecord[]) => fields.map(({ sort: _sort, ...field }) => field)

/** The one-page forms search without the back office's rights. */
export const publicSearch = { sql: picksId('search/community', 'community_id').sql }

const HOME_FIELDS = ['shi', 'ting', 'wei', 'fwpt', 'feature']

/** Shows the rooms, facilities and features for each of these kinds, and lists `furtherKeys` with them. */
export const forHomes = (kinds: string[], furtherKeys: string[]): FormSwitch['data'] =>
  Object.fromEntries(kinds.map((kind) => [`key_${kind}`, [...HOME_FIELDS, ...furtherKeys]]))
