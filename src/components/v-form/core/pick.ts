import type { FormField } from './build'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/**
 * A field in which the user searches for a record, such as a community. When the user selects a record, the form copies
 * its data to other fields. Their keys are in `update_field`.
 */
type SearchField = Pick<FormField, 'sql' | 'update_field'>

/** Returns the keys of the other fields that get the id of the selected record. */
export function keysForId({ sql, update_field }: SearchField): string[] {
  // Without an alias, a field gets the record's property with the same name.
  const propertyFor = (key: string) => sql?.alias?.[key] ?? key
  return partsOf(update_field).filter((key) => ['id', 'uid'].includes(propertyFor(key)))
}

/** Returns the data that the form copies from the selected `record` to other fields, by the keys of these fields. */
export function copiedValues(field: SearchField, record: FormValues, chosenIds: unknown[] = []): [string, string][] {
  return partsOf(field.update_field).map((key) => {
    const alias = field.sql?.alias?.[key]
    const own = isEmpty(record[key]) && alias ? record[alias] : record[key]
    // A field for ids gets the ids of all selected records, not only of the last one.
    const values = alias === 'id' ? [...chosenIds, own] : [own]
    return [key, [...new Set(values.filter((value) => !isEmpty(value)).map(textOf))].join(',')]
  })
}
