import type { FormFieldRecord } from '@/api/records/form'
import { cleanAccount, cleanCode, cleanLink, cleanPhone, cleanText, cleanVoucher } from '@/utils/clean-text'

type Cleaner = (typed: string, max?: number) => string

/** The cleaners, each with the `content`, `type`, `autocomplete` and `rules` of its fields. */
const CLEANERS: [clean: Cleaner, ...hints: string[]][] = [
  [cleanPhone, 'phone', 'tel', 'isTel'],
  [cleanAccount, 'account', 'username'],
  [cleanText, 'card', 'email', 'captcha', 'isEmail', 'isIdcard'],
  [cleanCode, 'telcode'],
  [cleanVoucher, 'code'],
  [cleanLink, 'link', 'video', 'isUrl'],
]

/**
 * Returns the function that cleans the typed text of a field. Returns undefined for a text that stays as typed, such as a
 * name.
 */
export function cleanerOf({ content, type, autocomplete, rules = [] }: FormFieldRecord): Cleaner | undefined {
  const ownHints: unknown[] = [content, type, autocomplete, ...rules]
  return CLEANERS.find(([, ...hints]) => hints.some((hint) => ownHints.includes(hint)))?.[0]
}
