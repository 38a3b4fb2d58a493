/** The values of a form, by field key. */
export type FormValues = Record<string, unknown>

/**
 * Returns whether a field with this value counts as not filled in. The number 0 is empty, because number fields start
 * with 0. The text "0" is not empty, because options use it as their key.
 */
export function isEmpty(value: unknown): boolean {
  return Array.isArray(value) ? value.length === 0 : !value
}

/** Converts a field's value to text. A list becomes its items, joined by ",". */
export function textOf(value: unknown): string {
  return value == null || value === false ? '' : String(value)
}

/**
 * Returns the value by which an item of a list is recognised when two lists are compared. For a record, this is its id,
 * because its other data may have changed since the user selected it.
 */
const entryOf = (item: unknown) =>
  item instanceof Object ? ((item as { id?: unknown }).id ?? JSON.stringify(item)) : item

const writtenOut = (value: unknown) => textOf(Array.isArray(value) ? value.map(entryOf) : value)

/**
 * Returns whether two field values are equal. The number 1 equals the text "1", because the server sends both. All
 * empty values are equal, for example 0 and "".
 */
export function sameValue(a: unknown, b: unknown): boolean {
  return writtenOut(a) === writtenOut(b) || (isEmpty(a) && isEmpty(b))
}

/** Splits a text such as "a,b" at its commas. Returns an empty list for an empty value. */
export function partsOf(list: unknown): string[] {
  return isEmpty(list) ? [] : textOf(list).split(',')
}
