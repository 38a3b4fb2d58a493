/**
 * When the user selects a record in a search field, the form copies data from this record to other fields. For example,
 * the field `region` gets the `region` of the selected community, and `community_id` gets its `id`.
 */
import type { FormField } from './build'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

type SearchField = Pick<FormField, 'sql' | 'update_field'>

/** Returns the keys of the fields that get an id from the selected record, such as `community_id`. */
export function keysForId({ sql, update_field }: SearchField): string[] {
  // With the alias `{ community_id: 'id' }`, the field `community_id` gets the record's `id`.
  const recordProperty = (key: string) => sql?.alias?.[key] ?? key
  return partsOf(update_field).filter((key) => ['id', 'uid'].includes(recordProperty(key)))
}

/** Returns pairs of a field's key and its new value from the selected record, such as `['region', 'a1']`. */
export function copiedValues(field: SearchField, record: FormValues, chosenIds: unknown[] = []): [string, string][] {
  return partsOf(field.update_field).map((key) => {
    const alias = field.sql?.alias?.[key]
    const copied = isEmpty(record[key]) && alias ? record[alias] : record[key]
    const isForId = alias === 'id'
    // If the user has selected several records, the field gets all their ids, such as "3,7".
    const values = isForId ? [...chosenIds, copied] : [copied]
    const texts = values.filter((value) => !isEmpty(value)).map(textOf)
    return [key, [...new Set(texts)].join(',')]
  })
}
