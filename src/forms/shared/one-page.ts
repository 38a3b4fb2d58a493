import type { FormFieldRecord } from '@/api/records/form'
import type { FormSwitch } from '../types'
import { picksId } from './common'

/**
 * Returns the fields without `sort`, which is only meant for the full forms. A short form shows its fields in the given
 * order.
 */
export const asListed = (fields: FormFieldRecord[]) => fields.map(({ sort: _sort, ...field }) => field)

/** A search for a community that needs no access to the back office, unlike the one in the full forms. */
export const publicSearch = { sql: picksId('search/community', 'community_id').sql }

const HOME_FIELDS = ['shi', 'ting', 'wei', 'fwpt', 'feature']

/**
 * Returns the `data` of a switch that shows the fields for rooms, facilities and features if the property has one of
 * the types in `kinds`. The fields in `furtherKeys` are treated in the same way.
 */
export const forHomes = (kinds: string[], furtherKeys: string[]): FormSwitch['data'] =>
  Object.fromEntries(kinds.map((kind) => [`key_${kind}`, [...HOME_FIELDS, ...furtherKeys]]))
