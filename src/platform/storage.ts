import { Capacitor } from '@capacitor/core'

/** On a phone these lie in the keychain or keystore, never in the web view's storage. */
const SECRET_KEYS = ['xcxautologin']

/** The secrets as read at start and written since: the keychain itself only answers asynchronously. */
const secrets = new Map<string, string>()
let keychainWork = Promise.resolve()

const isSecret = (key: string) => Capacitor.isNativePlatform() && SECRET_KEYS.includes(key)

type Keychain = typeof import('@aparajita/capacitor-secure-storage').SecureStorage

/** One job after the other, so that a logout cannot overtake the login before it. */
function withKeychain(job: (keychain: Keychain) => Promise<void>) {
  keychainWork = keychainWork
    .then(async () => job((await import('@aparajita/capacitor-secure-storage')).SecureStorage))
    .catch((error) => console.warn('The keychain refused:', error))
  return keychainWork
}

/** A full or forbidden storage behaves like an empty one. */
function withLocalStorage<T>(job: (store: Storage) => T): T | null {
  try {
    return job(localStorage)
  } catch {
    return null
  }
}

/** Texts kept on the device. Never throws. */
export const storage = {
  /** Awaited once at start, before the first `get`. */
  async ready(): Promise<void> {
    for (const key of SECRET_KEYS.filter(isSecret)) {
      await withKeychain(async (keychain) => {
        const text = await keychain.getItem(key)
        if (text !== null) secrets.set(key, text)
      })
    }
  },

  get(key: string): string | null {
    return isSecret(key) ? (secrets.get(key) ?? null) : withLocalStorage((store) => store.getItem(key))
  },

  set(key: string, text: string): void {
    if (isSecret(key)) {
      secrets.set(key, text)
      void withKeychain((keychain) => keychain.setItem(key, text))
    } else withLocalStorage((store) => store.setItem(key, text))
  },

  remove(key: string): void {
    if (isSecret(key)) {
      secrets.delete(key)
      void withKeychain((keychain) => keychain.removeItem(key))
    } else withLocalStorage((store) => store.removeItem(key))
  },

  clear(): void {
    SECRET_KEYS.forEach(storage.remove)
    withLocalStorage((store) => store.clear())
  },
}
