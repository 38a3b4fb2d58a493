import type { Id } from '@/api'
import { storage } from '@/platform/storage'
import { showModal, type PageRoute } from '@/runtime'

const DAY = 86_400_000

/** Parses a JSON string. Returns other strings and objects unchanged, and an empty object for anything else. */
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

/** The id of the logged-in user. Each user has their own stored values. */
let owner: Id | undefined

/** Returns the storage key of a user's value. Without a user, the value is shared by all. */
const placeOf = (key: string, user = owner) => (user ? `${key}@${user}` : key)

/** Removes records that were opened to edit, unless `isKept` says otherwise. Their keys are paths. */
function removeRecords(isKept: (place: string) => boolean) {
  for (const place of storage.keys()) if (/^\/.+@/.test(place) && !isKept(place)) storage.remove(place)
}

/** Sets whose values are read and kept from now on, and removes the records that other users have opened to edit. */
export function keepFor(id?: Id) {
  owner = id
  removeRecords((place) => place.endsWith(`@${id}`))
}

/** Stores a value for `days`, by default 7. */
export function setStore(key: string, value: unknown, days = 0, user = owner) {
  if (!key) return
  const text = typeof value === 'string' ? value : JSON.stringify(value)
  storage.set(placeOf(key, user), JSON.stringify({ value: text, time: Date.now() + (days || 7) * DAY }))
}

/** Returns a stored value, preferably the user's own, or null. Numbers and booleans are returned as strings. */
export function getStore<Value = unknown>(key: string): Value | null {
  for (const place of [placeOf(key), key]) {
    const { value, time } = parseJSON(storage.get(place)) as { value?: string; time?: number }
    if (typeof time !== 'number') continue
    if (time >= Date.now()) return parseJSON(value) as Value
    storage.remove(place)
  }
  return null
}

/** Removes expired values, and the records that were being edited when the app ended, except on the `reopened` page. */
export function sweepStore(reopened?: PageRoute) {
  removeRecords((place) => !!reopened && place.startsWith(`${reopened.path}/${reopened.query.id}@`))
  storage.keys().forEach((key) => getStore(key))
}

/** Removes a stored value, or without a key all of them after a question. */
export async function removeStore(key?: string) {
  if (key) [placeOf(key), key].forEach(storage.remove)
  else if (await showModal({ title: '清除缓存', content: '是否清空所有缓存？' })) storage.clear()
}
