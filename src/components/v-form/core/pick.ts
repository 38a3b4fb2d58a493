import type { FormField } from './build'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/**
 * The definition of a search field, in which the user selects a record. The form then copies data of this record to the
 * field's "brothers": the other fields whose keys are in `update_field`. The properties have the same names as the
 * brothers, unless `sql.alias` contains another name: `{ community_id: 'id' }` copies `id` to the field `community_id`.
 */
type Searching = Pick<FormField, 'sql' | 'update_field'>

/** Returns the keys of the brothers that get the selected record's id, which is its property `id` or `uid`. */
export function idBrothers({ sql, update_field }: Searching): string[] {
  const propertyFor = (key: string) => sql?.alias?.[key] ?? key
  return partsOf(update_field).filter((key) => ['id', 'uid'].includes(propertyFor(key)))
}

/**
 * Returns the keys and the new values of the brothers after the user has selected `record`. If the user can select
 * several records, `chosenIds` has the ids of all selected ones.
 */
export function brotherValues(field: Searching, record: FormValues, chosenIds: unknown[] = []): [string, string][] {
  return partsOf(field.update_field).map((key) => {
    const alias = field.sql?.alias?.[key]
    const own = isEmpty(record[key]) && alias ? record[alias] : record[key]
    const values = alias === 'id' ? [...chosenIds, own] : [own]
    // Use a set, because `chosenIds` can already contain the id of `record`.
    return [key, [...new Set(values.filter((value) => !isEmpty(value)).map(textOf))].join(',')]
  })
}
