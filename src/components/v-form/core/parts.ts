import { type FormValues, textOf } from './values'

/** Parses a value that consists of several texts in a JSON object. Returns an empty object for anything else. */
export function unpackTexts(value: unknown): FormValues {
  try {
    const members: unknown = JSON.parse(textOf(value))
    return members instanceof Object ? { ...members } : {}
  } catch {
    return {}
  }
}

/** Joins several texts to one JSON value; empty until all of them are filled in. */
export function packTexts(parts: { key: string; text: string }[]): string {
  if (!parts.length || parts.some(({ text }) => !text)) return ''
  return JSON.stringify(Object.fromEntries(parts.map(({ key, text }) => [key, text])))
}
