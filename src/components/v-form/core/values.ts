/** The values of a form by field key. */
export type FormValues = Record<string, unknown>

/** What a form takes for "not filled in". The number 0 is empty; the text "0" is not. */
export function isEmpty(value: unknown): boolean {
  return Array.isArray(value) ? value.length === 0 : !value
}

/** A value as an input shows it; the items of a list are joined by ",". */
export function textOf(value: unknown): string {
  return value == null || value === false ? '' : String(value)
}

/** A record that a field points at is known by its id. What it says changes without the field. */
const entryOf = (item: unknown) =>
  item instanceof Object ? ((item as { id?: unknown }).id ?? JSON.stringify(item)) : item

const writtenOut = (value: unknown) => textOf(Array.isArray(value) ? value.map(entryOf) : value)

/** The portal sends keys as numbers or as texts: 1 and "1" are one value, and so are 0 and "". */
export function sameValue(a: unknown, b: unknown): boolean {
  return writtenOut(a) === writtenOut(b) || (isEmpty(a) && isEmpty(b))
}

/** The parts of a comma-separated list; none for an empty value. */
export function partsOf(list: unknown): string[] {
  return isEmpty(list) ? [] : textOf(list).split(',')
}
