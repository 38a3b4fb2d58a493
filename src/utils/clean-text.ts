/**
 * Cleans typed and pasted text. A phone number that is copied from the contacts, for example, can contain blanks,
 * hyphens, the country code and invisible marks.
 */

/** Removes blanks and invisible marks, and converts full-width characters such as "１" and "＠". */
const compact = (text: string) => text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')

/** Returns the digits of a phone number without the country code. Keeps "*", because the number can be masked. */
export const cleanPhone = (text: string) =>
  compact(text)
    .replace(/[^\d*]/g, '')
    .replace(/^(00)?86(?=1\d{10}$)/, '')

/** Returns the digits if the text is a complete mobile phone number and nothing else. */
function phoneIn(text: string): string | undefined {
  const phone = cleanPhone(text)
  return /^[\d+()\p{Pd}]+$/u.test(compact(text)) && /^1[3-9]\d{9}$/.test(phone) ? phone : undefined
}

/** Cleans a text in which blanks have no meaning, such as an account, an e-mail address or the number of a card. */
export const cleanText = (text: string) => phoneIn(text) ?? compact(text)

/** Cleans a code of `length` characters. Removes the text around the code, as in "验证码：123456". */
export function cleanCode(text: string, length?: number): string {
  const code = compact(text).replace(/[^a-z\d]/gi, '')
  const digits = length && new RegExp(`\\d{${length}}`).exec(code)?.[0]
  return digits || code.slice(0, length)
}

/** Removes blanks and invisible marks from a link. Does not change an embed code such as "<iframe src=…>". */
export const cleanLink = (text: string) => (text.includes('<') ? text : text.replace(/[\s\p{Cf}]/gu, ''))

/**
 * Cleans a search keyword. Keeps full-width characters, because the names of records contain them, but not those of a
 * phone number.
 */
export const cleanKeyword = (text: string) => phoneIn(text) ?? text.replace(/\p{Cf}/gu, '').trim()
