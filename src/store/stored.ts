import type { Id } from '@/api'
import { storage } from '@/platform/storage'
import { showModal, type PageRoute } from '@/runtime'

const DAY = 86_400_000

/**
 * Parses a text that may be JSON. The result depends on `value`:
 *
 * - A text with a JSON object or array: the parsed object or array.
 * - A text with invalid JSON: an empty object. A text counts as JSON if it contains "{" or is enclosed in "[" and "]".
 * - A text that does not count as JSON, such as "hello": the same text.
 * - An object or array that is already parsed: the same object or array.
 * - Anything else, such as a number: an empty object.
 */
export function parseJSON(value: unknown): unknown {
  if (value && typeof value === 'object') return value
  if (typeof value !== 'string') return {}
  if (!/^[[{].*[\]}]$/s.test(value)) return value.includes('{') ? {} : value
  try {
    return JSON.parse(value)
  } catch {
    return {}
  }
}

/** The id of the logged-in user, or undefined for a visitor. Each user has their own stored values. */
let owner: Id | undefined

/**
 * Returns the storage key for a user's own value, for example "fastTips@12" for the user with the id 12. Without a
 * user, returns the key for the value that all users share.
 */
const storageKeyOf = (key: string, user = owner) => (user ? `${key}@${user}` : key)

/**
 * Removes the records that users were editing in a form, except those for which `isKept` returns true. The app stores
 * each of them under a key such as "/main/sale/show/12@5", where 12 is the record's id and 5 the user's id.
 */
function removeRecords(isKept: (storageKey: string) => boolean) {
  for (const storageKey of storage.keys())
    if (/^\/.+@/.test(storageKey) && !isKept(storageKey)) storage.remove(storageKey)
}

/**
 * Switches to the user with this `id`, for example after a login, or to visitors if there is no `id`. This has two
 * effects on the values that are stored on the phone:
 *
 * - From now on, `getStore` and `setStore` use the values of this user.
 * - While a user edits a record in a form, the phone stores a copy of the record. The copies of all other users are
 *   removed. The records on the server do not change.
 */
export function keepFor(id?: Id) {
  owner = id
  removeRecords((storageKey) => storageKey.endsWith(`@${id}`))
}

/** Stores a value on the phone. The value expires after `days`, or after 7 days if `days` is 0. */
export function setStore(key: string, value: unknown, days = 0, user = owner) {
  if (!key) return
  const text = typeof value === 'string' ? value : JSON.stringify(value)
  storage.set(storageKeyOf(key, user), JSON.stringify({ value: text, time: Date.now() + (days || 7) * DAY }))
}

/**
 * Returns the user's own stored value or, if there is none, the value that all users share. Returns null if there is
 * neither. Numbers and booleans are returned as strings. Removes the value from the phone if it has expired.
 */
export function getStore<Value = unknown>(key: string): Value | null {
  for (const storageKey of [storageKeyOf(key), key]) {
    const { value, time } = parseJSON(storage.get(storageKey)) as { value?: string; time?: number }
    if (typeof time !== 'number') continue
    if (time >= Date.now()) return parseJSON(value) as Value
    storage.remove(storageKey)
  }
  return null
}

/**
 * Cleans up the stored values when the app starts. Removes expired values, and the stored copies of records that users
 * were editing when the app was closed. `firstPage` is the page with which the app starts. If this page is a form that
 * edits a record, the copy of this record is kept, because the form needs it.
 */
export function sweepStore(firstPage?: PageRoute) {
  removeRecords((storageKey) => !!firstPage && storageKey.startsWith(`${firstPage.path}/${firstPage.query.id}@`))
  // The values are not needed here, but `getStore` removes those that have expired.
  storage.keys().forEach((key) => getStore(key))
}

/** Removes a stored value. Without a key, asks the user for confirmation and then removes all stored values. */
export async function removeStore(key?: string) {
  if (key) [storageKeyOf(key), key].forEach(storage.remove)
  else if (await showModal({ title: '清除缓存', content: '是否清空所有缓存？' })) storage.clear()
}
