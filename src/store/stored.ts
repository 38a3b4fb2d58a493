import type { Id } from '@/api'
import { storage } from '@/platform/storage'
import { showModal, type PageRoute } from '@/runtime'

const DAY = 86_400_000

/** Parses a JSON object or array. Returns any other text unchanged, and an empty object if the JSON is broken. */
export function parseJSON(value: unknown): unknown {
  if (value && typeof value === 'object') return value
  if (typeof value !== 'string') return {}
  const isJSON = /^[[{].*[\]}]$/s.test(value)
  const isBroken = !isJSON && value.includes('{')
  if (isBroken) return {}
  if (!isJSON) return value
  try {
    return JSON.parse(value)
  } catch {
    return {}
  }
}

/** The id of the user whose values `getStore` and `setStore` use. Undefined for a visitor. */
let owner: Id | undefined

/** Returns for example "fastTips@12" for the user with the id 12, and "fastTips" for a value that all users share. */
const storageKeyOf = (key: string, user = owner) => (user ? `${key}@${user}` : key)

/** Matches keys such as "/main/sale/show/12@5": the copy of record 12, which the user with the id 5 is editing. */
const isEditedCopy = (storageKey: string) => /^\/.+@/.test(storageKey)

/** Matches keys such as "/unsent/sale/@5": a listing that the user with the id 5 has not sent yet. */
const isUnsentInput = (storageKey: string) => storageKey.startsWith('/unsent/')

function removeEditedCopiesUnless(isKept: (storageKey: string) => boolean) {
  for (const key of storage.keys()) if (isEditedCopy(key) && !isKept(key)) storage.remove(key)
}

/** Switches to the stored values of another user. Without an `id`, switches to those of visitors. */
export function switchStoreTo(id?: Id, hasLoggedOut = false) {
  owner = id
  // After an expired session, keep unsent input, because the same user may log in again.
  const keepsUnsentInput = !id && !hasLoggedOut
  // While a user edits a record, the app stores a copy of the record. Remove the copies of other users, because they
  // can contain a client's phone number.
  removeEditedCopiesUnless((key) => key.endsWith(`@${id}`) || (keepsUnsentInput && isUnsentInput(key)))
}

/**
 * Stores a value on the phone for `days`, or for 7 days if `days` is 0. Pass '' as `user` if all users share the value.
 */
export function setStore(key: string, value: unknown, days = 0, user = owner) {
  if (!key) return
  const text = typeof value === 'string' ? value : JSON.stringify(value)
  storage.set(storageKeyOf(key, user), JSON.stringify({ value: text, time: Date.now() + (days || 7) * DAY }))
}

/**
 * Returns the user's own value or, if there is none, the value that all users share. Returns a stored number as a
 * string, because `parseJSON` only parses objects and arrays.
 */
export function getStore<Value = unknown>(key: string): Value | null {
  const [ownKey, sharedKey] = [storageKeyOf(key), key]
  for (const storageKey of [ownKey, sharedKey]) {
    const { value, time } = parseJSON(storage.get(storageKey)) as { value?: string; time?: number }
    if (typeof time !== 'number') continue
    if (time >= Date.now()) return parseJSON(value) as Value
    storage.remove(storageKey)
  }
  return null
}

/** When the app starts, removes stored values that are no longer needed. `firstPage` is the page that the app opens. */
export function sweepStore(firstPage?: PageRoute) {
  // Copies of edited records may be left over from the last use of the app. Only keep the copy for `firstPage`, because
  // the user may have reloaded this page while they were editing.
  const isForFirstPage = (storageKey: string) =>
    !!firstPage && storageKey.startsWith(`${firstPage.path}/${firstPage.query.id}@`)
  removeEditedCopiesUnless((key) => isForFirstPage(key) || isUnsentInput(key))
  // `getStore` removes expired values.
  storage.keys().forEach((key) => getStore(key))
}

/** Removes a stored value. Without a key, asks the user whether to remove all stored values. */
export async function removeStore(key?: string) {
  if (key) [storageKeyOf(key), key].forEach(storage.remove)
  else if (await showModal({ title: '清除缓存', content: '是否清空所有缓存？' })) storage.clear()
}
