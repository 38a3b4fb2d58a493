/** Small tests and readers for the loosely typed values that the server sends. */

export const isArray = Array.isArray

export const isString = (value: unknown): value is string => typeof value === 'string'

export const isObject = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && typeof (value as { length?: unknown }).length !== 'number'

/** Whether the list holds the value, both written as texts. */
export const inArray = (list: readonly unknown[], value: unknown) => list.map(String).includes(String(value))

/** A service number, which is shown and dialled with its extension. */
export const is400 = (phone: unknown) => String(phone ?? '').startsWith('400')

/** The only addresses that may reach a web view, a frame or a player. */
export const isWebAddress = (url: unknown): url is string => isString(url) && /^https?:\/\//i.test(url)

export const isAppPath = (url: unknown): url is string => isString(url) && /^\/(?![/\\])/.test(url)

/** A filter's value as the server takes it: "eq:2". One that brings its own operator, like "bt:80,100", keeps it. */
export const withOperator = (operator: string | undefined, value: string) =>
  operator && !value.includes(':') ? `${operator}:${value}` : value

/** The text without its percent-escapes; as it is when they are not sound. */
export function decoded(text = ''): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** A record from lines of the form key=value. */
export function objParse(text?: string): Record<string, string | undefined> {
  const lines = (text ?? '').split(/[\r\n]+/).filter(Boolean)
  return Object.fromEntries(lines.map((line) => line.split('=', 2)))
}

export const upperCaseFirstWord = (text: string) => text.replace(/\b\w/g, (letter) => letter.toUpperCase())
