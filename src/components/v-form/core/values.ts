/** The values of a form by field key. */
export type FormValues = Record<string, unknown>

/** Whether a value counts as not filled in. The number 0 is empty, the text "0" is not. */
export function isEmpty(value: unknown): boolean {
  return Array.isArray(value) ? value.length === 0 : !value
}

/** Converts a value to text. The items of a list are joined by ",". */
export function textOf(value: unknown): string {
  return value == null || value === false ? '' : String(value)
}

/** Reduces a linked record to its id, because its other fields change independently. */
const entryOf = (item: unknown) =>
  item instanceof Object ? ((item as { id?: unknown }).id ?? JSON.stringify(item)) : item

const writtenOut = (value: unknown) => textOf(Array.isArray(value) ? value.map(entryOf) : value)

/** Compares two values. The portal sends numbers or strings, so 1 equals "1", and 0 equals "". */
export function sameValue(a: unknown, b: unknown): boolean {
  return writtenOut(a) === writtenOut(b) || (isEmpty(a) && isEmpty(b))
}

/** Splits a comma-separated list; empty for an empty value. */
export function partsOf(list: unknown): string[] {
  return isEmpty(list) ? [] : textOf(list).split(',')
}
