/**
 * Cleans typed and pasted text. A phone number that is copied from the contacts, for example, can contain blanks,
 * hyphens, the country code and invisible marks.
 */

/** Converts full-width characters such as "１" and "＠", and removes invisible marks. */
const withoutMarks = (text: string) => text.normalize('NFKC').replace(/\p{Cf}/gu, '')

/**
 * Matches a Chinese mobile number as people in China write it. All other numbers stay as they are, because
 * "1-6505550100" from North America would otherwise become the number of a stranger in China.
 */
const MOBILE = /^(?:(?:\+|00)?86|\((?:\+|00)?86\))?[\s\p{Pd}]*(1[3-9]\d)[\s\p{Pd}]*(\d{4})[\s\p{Pd}]*(\d{4})$/u

/** Returns the eleven digits if the text is a Chinese mobile number and nothing else. */
const mobileIn = (text: string) => MOBILE.exec(withoutMarks(text).trim())?.slice(1).join('')

/** Cleans a text in which blanks have no meaning, such as an e-mail address, an amount or the number of a card. */
export const cleanText = (text: string) => withoutMarks(text).replace(/\s/g, '')

/**
 * Cleans an account, which can be a phone number. Call this when the user has left the input, because "8613800000001"
 * can be the beginning of an e-mail address.
 */
export function cleanAccount(text: string): string {
  const account = cleanText(text)
  const mobile = mobileIn(account)
  const typed = withoutMarks(text).trim()
  // Keep the blank in "1 6505550100", because "16505550100" is a Chinese number.
  return mobile && /^1\s/.test(typed) ? typed : (mobile ?? account)
}

/**
 * Cleans a phone number, also while the user types. Keeps "*", because the number can be masked. Keeps the "+" of a
 * foreign number, and everything after a single 1 as in "1 6505550100", so that the input's validation refuses them.
 */
export function cleanPhone(text: string): string {
  const typed = withoutMarks(text).trimStart()
  if (/^\D*1[^\d*]/.test(typed)) return typed
  return typed.replace(/[^\d*+]/g, '').replace(/^(\+|00)?86(?=1[3-9]\d{9}$)/, '')
}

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
 * phone number. Its digits can be in any groups, because Android phones set to English write "1 380-000-0001".
 */
export const cleanKeyword = (text: string) =>
  mobileIn(text.replace(/[\s()\p{Pd}]/gu, '')) ?? text.replace(/\p{Cf}/gu, '').trim()
