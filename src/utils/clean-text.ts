/**
 * Cleans typed and pasted text. A phone number that is copied from the contacts, for example, can contain blanks,
 * hyphens, the country code and invisible marks.
 */

/** Converts full-width characters such as "１" and "＠", and removes invisible marks. */
const withoutMarks = (text: string) => text.normalize('NFKC').replace(/\p{Cf}/gu, '')

const compact = (text: string) => withoutMarks(text).replace(/\s/g, '')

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

/** Creates a function that finds a code in a typed text or a pasted message, such as "验证码：123456". */
function codeFinder(character: string) {
  const group = new RegExp(`${character}+`, 'gi')
  const gap = new RegExp(`(${character})[\\s\\p{Pd}]+(?=${character})`, 'giu')
  const groupsIn = (text: string) => text.match(group) ?? []
  /** Returns the groups after "码" first, because the number of the user's phone can stand before this word. */
  const inOrder = (text: string) => [...groupsIn(text.slice(text.indexOf('码') + 1)), ...groupsIn(text)]

  /** Returns a code of `length` characters, or what could be the beginning of one. */
  return (text: string, length?: number): string => {
    const message = withoutMarks(text)
    const joined = inOrder(message.replace(gap, '$1'))
    return [...inOrder(message), ...joined].find((code) => code.length === length) ?? joined[0] ?? ''
  }
}

/** Cleans an SMS code. */
export const cleanCode = codeFinder('\\d')
/** Cleans the code of a voucher, which can contain letters. */
export const cleanVoucher = codeFinder('[a-z\\d]')

/** Removes blanks and invisible marks from a link. Does not change an embed code such as "<iframe src=…>". */
export const cleanLink = (text: string) => (text.includes('<') ? text : text.replace(/[\s\p{Cf}]/gu, ''))

/**
 * Cleans a search keyword. Keeps full-width characters, because the names of records contain them, but not those of a
 * phone number.
 */
export const cleanKeyword = (text: string) => phoneIn(text) ?? text.replace(/\p{Cf}/gu, '').trim()
