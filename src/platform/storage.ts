import { Capacitor } from '@capacitor/core'

/** On a phone these lie in the keychain or keystore, never in the web view's storage. */
const SECRET_KEYS = ['xcxautologin']

/**
 * Stands in the web view's storage once there are secrets. An iPhone keeps those of an app that is deleted, and whoever
 * installs it next must not have them.
 */
const INSTALLED = 'installed'

/**
 * The secrets as read at start and written since, for the keychain itself only answers asynchronously; and what a full
 * or forbidden storage does not take. That lasts as long as the app runs.
 */
const memory = new Map<string, string>()
let keychainWork = Promise.resolve()

const isSecret = (key: string) => Capacitor.isNativePlatform() && SECRET_KEYS.includes(key)

type Keychain = typeof import('@aparajita/capacitor-secure-storage').SecureStorage

/** One job after the other, so that a logout cannot overtake the login before it. */
function withKeychain(job: (keychain: Keychain) => Promise<unknown>) {
  keychainWork = keychainWork
    .then(async () => {
      const { KeychainAccess, SecureStorage } = await import('@aparajita/capacitor-secure-storage')
      // Otherwise an encrypted backup of an iPhone takes the login to another phone.
      await SecureStorage.setDefaultKeychainAccess(KeychainAccess.whenUnlockedThisDeviceOnly)
      await job(SecureStorage)
    })
    .catch((error) => console.warn('The keychain refused:', error))
  return keychainWork
}

/** Null where the storage is full or forbidden. */
function withLocalStorage<T>(job: (store: Storage) => T): T | null {
  try {
    return job(localStorage)
  } catch {
    return null
  }
}

/** Whether there was room. */
const write = (key: string, text: string) =>
  withLocalStorage((store) => {
    store.setItem(key, text)
    return true
  })

/** Texts kept on the device. Never throws. */
export const storage = {
  /** Awaited once at start, before the first `get`. */
  async ready(): Promise<void> {
    const isFirstRun = withLocalStorage((store) => store.length) === 0
    for (const key of SECRET_KEYS.filter(isSecret)) {
      await withKeychain(async (keychain) => {
        if (isFirstRun) return keychain.removeItem(key)
        const text = await keychain.getItem(key)
        if (text !== null) memory.set(key, text)
      })
    }
  },

  get: (key: string): string | null => memory.get(key) ?? withLocalStorage((store) => store.getItem(key)),

  set(key: string, text: string): void {
    if (isSecret(key)) {
      write(INSTALLED, 'true')
      void withKeychain((keychain) => keychain.setItem(key, text))
    } else if (write(key, text)) return void memory.delete(key)
    memory.set(key, text)
  },

  remove(key: string): void {
    memory.delete(key)
    if (isSecret(key)) void withKeychain((keychain) => keychain.removeItem(key))
    else withLocalStorage((store) => store.removeItem(key))
  },

  /** Of all texts but the secrets. */
  keys: (): string[] => [...memory.keys(), ...(withLocalStorage(Object.keys) ?? [])].filter((key) => !isSecret(key)),

  clear(): void {
    SECRET_KEYS.forEach(storage.remove)
    memory.clear()
    withLocalStorage((store) => store.clear())
  },
}
