import type { FormField } from './build'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/**
 * The definition of a search field, in which the user selects a record. The form then copies data of this record to the
 * fields in `update_field`.
 */
type Searching = Pick<FormField, 'sql' | 'update_field'>

/** Returns the keys of the fields that get the `id` or the `uid` of the selected record. */
export function idBrothers({ sql, update_field }: Searching): string[] {
  return partsOf(update_field).filter((key) => ['id', 'uid'].includes(sql?.alias?.[key] ?? key))
}

/** Returns the keys and the new values of the fields that get data from the selected `record`. */
export function brotherValues(field: Searching, record: FormValues, chosenIds: unknown[] = []): [string, string][] {
  return partsOf(field.update_field).map((key) => {
    const alias = field.sql?.alias?.[key]
    const own = isEmpty(record[key]) && alias ? record[alias] : record[key]
    // A field for record ids, such as `main_community`, gets the ids of all selected records.
    const values = [...(alias === 'id' ? chosenIds : []), own].filter((value) => !isEmpty(value))
    return [key, [...new Set(values.map(textOf))].join(',')]
  })
}
