import type { Id } from '@/api'
import { storage } from '@/platform/storage'
import { showModal } from '@/runtime'

const DAY = 86_400_000

/** A record or list as it is or from its JSON text; a plain text as it is; anything else as an empty record. */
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

/** The id of the user who is logged in: what they keep is theirs alone. */
let owner: Id | undefined
export const keepFor = (id?: Id) => void (owner = id)

/** Keeps a value between runs, for 7 days unless told otherwise. */
export function setStore(key: string, value: unknown, days = 0, user = owner) {
  if (!key) return
  const text = typeof value === 'string' ? value : JSON.stringify(value)
  storage.set(key, JSON.stringify({ value: text, time: Date.now() + (days || 7) * DAY, user }))
}

/** A kept value, or null when there is none, it has expired, or is another user's. Numbers and flags come back as texts. */
export function getStore<Value = unknown>(key: string): Value | null {
  const { value, time, user } = parseJSON(storage.get(key)) as { value?: string; time?: number; user?: Id }
  if (typeof time !== 'number' || (user && user !== owner)) return null
  if (time >= Date.now()) return parseJSON(value) as Value
  storage.remove(key)
  return null
}

/** Removes a kept value; without a key, after a question, all of them. */
export async function removeStore(key?: string) {
  if (key) storage.remove(key)
  else if (await showModal({ title: '清除缓存', content: '是否清空所有缓存？' })) storage.clear()
}
