/** The values of a form, by field key. */
export type FormValues = Record<string, unknown>

/**
 * Returns true for the number 0, because this is the value of an empty number field. Returns false for the text "0",
 * because this can be the value of a selected option, such as "否" (no).
 */
export function isEmpty(value: unknown): boolean {
  return Array.isArray(value) ? value.length === 0 : !value
}

/** Converts a field's value to text. A list becomes its items, joined by ",". */
export function textOf(value: unknown): string {
  return value == null || value === false ? '' : String(value)
}

function identityOf(item: unknown) {
  if (!(item instanceof Object)) return item
  // Compare records only by their id, because the server may have changed their other data.
  return (item as { id?: unknown }).id ?? JSON.stringify(item)
}

const writtenOut = (value: unknown) => textOf(Array.isArray(value) ? value.map(identityOf) : value)

/** Like the server, treats 1 and "1" as the same value. All empty values are the same, too. */
export function sameValue(a: unknown, b: unknown): boolean {
  return writtenOut(a) === writtenOut(b) || (isEmpty(a) && isEmpty(b))
}

/** Returns whether `typed` would overwrite a value that has changed on the server since it was `loaded`. */
export const isOverwritten = (server: unknown, loaded: unknown, typed: unknown) =>
  !sameValue(server, loaded) && !sameValue(server, typed)

/** Splits a text such as "a,b" at its commas. Returns an empty list for an empty value. */
export function partsOf(list: unknown): string[] {
  return isEmpty(list) ? [] : textOf(list).split(',')
}
