import { type FormValues, textOf } from './values'

/** Parses the value of a field with several inputs, for example `{"bank_name":"…","account_name":"…"}`. */
export function unpackTexts(value: unknown): FormValues {
  try {
    const members: unknown = JSON.parse(textOf(value))
    return members instanceof Object ? { ...members } : {}
  } catch {
    return {}
  }
}

/** Converts the texts of several inputs to one JSON text. Returns "" while one of them is empty. */
export function packTexts(parts: { key: string; text: string }[]): string {
  if (!parts.length || parts.some(({ text }) => !text)) return ''
  return JSON.stringify(Object.fromEntries(parts.map(({ key, text }) => [key, text])))
}
