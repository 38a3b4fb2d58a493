/** Helpers for values from the server, whose types vary. For example, an id may be a number or a text. */

export const isArray = Array.isArray

export const isString = (value: unknown): value is string => typeof value === 'string'

export const isObject = (value: unknown): value is Record<string, unknown> =>
  !!value && typeof value === 'object' && typeof (value as { length?: unknown }).length !== 'number'

/** Whether the list contains the value, compared as strings. */
export const inArray = (list: readonly unknown[], value: unknown) => list.map(String).includes(String(value))

/** Whether a phone number is a company's service number. Such numbers start with 400, and can have an extension. */
export const is400 = (phone: unknown) => String(phone ?? '').startsWith('400')

/** Whether a URL starts with http or https. No other URL may be opened in a web view, a frame or a player. */
export const isWebAddress = (url: unknown): url is string => isString(url) && /^https?:\/\//i.test(url)

export const isAppPath = (url: unknown): url is string => isString(url) && /^\/(?![/\\])/.test(url)

/**
 * Puts a comparison operator before a filter value: "2" becomes "eq:2". Does not change a value that already has an
 * operator, such as "bt:80,100".
 */
export const withOperator = (operator: string | undefined, value: string) =>
  operator && !value.includes(':') ? `${operator}:${value}` : value

/** Decodes a URL-encoded text. Returns it unchanged if the encoding is invalid. */
export function decoded(text = ''): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Parses a text with one "key=value" on each line. */
export function objParse(text?: string): Record<string, string | undefined> {
  const lines = (text ?? '').split(/[\r\n]+/).filter(Boolean)
  return Object.fromEntries(lines.map((line) => line.split('=', 2)))
}
