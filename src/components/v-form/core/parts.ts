import { type FormValues, textOf } from './values'

/** The texts of a value that is made of several: the members of its JSON object. Anything else has none. */
export function unpackTexts(value: unknown): FormValues {
  try {
    const members: unknown = JSON.parse(textOf(value))
    return members instanceof Object ? { ...members } : {}
  } catch {
    return {}
  }
}

/** Several texts as one value, which is empty until all of them are given. */
export function packTexts(parts: { key: string; text: string }[]): string {
  if (!parts.length || parts.some(({ text }) => !text)) return ''
  return JSON.stringify(Object.fromEntries(parts.map(({ key, text }) => [key, text])))
}
