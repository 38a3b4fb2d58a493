import type { FormField } from './build'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

type Searching = Pick<FormField, 'sql' | 'update_field'>

/**
 * When the user selects a record in a search field, the form also writes the record's id into other fields. Returns the
 * keys of these other fields.
 */
export function idBrothers({ sql, update_field }: Searching): string[] {
  return partsOf(update_field).filter((key) => ['id', 'uid'].includes(sql?.alias?.[key] ?? key))
}

/**
 * When the user selects a `record` in a search field, the form copies data of this record to sibling fields (other
 * fields in the same form). Returns a list of pairs, each with the key of a sibling field and its new value. If the
 * user can select several records, `chosenIds` contains the ids of all selected ones.
 */
export function brotherValues(field: Searching, record: FormValues, chosenIds: unknown[] = []): [string, string][] {
  return partsOf(field.update_field).map((key) => {
    const alias = field.sql?.alias?.[key]
    const own = isEmpty(record[key]) && alias ? record[alias] : record[key]
    const values = [...(alias === 'id' ? chosenIds : []), own].filter((value) => !isEmpty(value))
    return [key, [...new Set(values.map(textOf))].join(',')]
  })
}
