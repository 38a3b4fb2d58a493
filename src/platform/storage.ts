import { Capacitor } from '@capacitor/core'

/**
 * The keys of secret values. A phone stores these values in its keychain or keystore, never in the web view's storage.
 */
const SECRET_KEYS = ['xcxautologin']

/** Copies of the secrets, because `storage.get` cannot wait for the phone's keychain. */
const secrets = new Map<string, string>()
/** Values that could not be written to `localStorage`, for example because it is full. */
const unsaved = new Map<string, string>()
let keychainWork = Promise.resolve()

const isSecret = (key: string) => Capacitor.isNativePlatform() && SECRET_KEYS.includes(key)

type Keychain = typeof import('@aparajita/capacitor-secure-storage').SecureStorage

/** Runs jobs with the keychain one after another, so that a logout cannot overtake the login before it. */
function withKeychain(job: (keychain: Keychain) => Promise<unknown>) {
  keychainWork = keychainWork
    .then(async () => {
      const { KeychainAccess, SecureStorage } = await import('@aparajita/capacitor-secure-storage')
      // Bind the secrets to this device. Otherwise an encrypted backup could copy the login to another iPhone.
      await SecureStorage.setDefaultKeychainAccess(KeychainAccess.whenUnlockedThisDeviceOnly)
      await job(SecureStorage)
    })
    .catch((error) => console.warn('The keychain refused:', error))
  return keychainWork
}

/** Returns null if the storage is full or blocked. */
function withLocalStorage<T>(job: (store: Storage) => T): T | null {
  try {
    return job(localStorage)
  } catch {
    return null
  }
}

/** Returns true, or null if the storage is full or blocked. */
const write = (key: string, text: string) =>
  withLocalStorage((store) => {
    store.setItem(key, text)
    return true
  })

/** Whether the app has stored nothing in `localStorage` since its installation. */
const isNewInstallation = () => withLocalStorage((store) => store.length) === 0

/** Stores a value in `localStorage`, so that `isNewInstallation` returns false at the next start. */
const markAsInstalled = () => write('installed', 'true')

/** Stores texts on the device, by key. Never throws. */
export const storage = {
  /** Loads the secrets from the keychain. Await this at startup, before the first call of `get`. */
  async ready(): Promise<void> {
    const isFirstRun = isNewInstallation()
    for (const key of SECRET_KEYS.filter(isSecret)) {
      await withKeychain(async (keychain) => {
        // An iPhone keeps secrets when the user deletes the app. Remove them, because the phone may have a new owner.
        if (isFirstRun) return keychain.removeItem(key)
        const text = await keychain.getItem(key)
        if (text !== null) secrets.set(key, text)
      })
    }
  },

  get: (key: string): string | null =>
    secrets.get(key) ?? unsaved.get(key) ?? withLocalStorage((store) => store.getItem(key)),

  set(key: string, text: string): void {
    if (isSecret(key)) {
      markAsInstalled()
      secrets.set(key, text)
      void withKeychain((keychain) => keychain.setItem(key, text))
    } else if (write(key, text)) unsaved.delete(key)
    else unsaved.set(key, text)
  },

  remove(key: string): void {
    secrets.delete(key)
    unsaved.delete(key)
    if (isSecret(key)) void withKeychain((keychain) => keychain.removeItem(key))
    else withLocalStorage((store) => store.removeItem(key))
  },

  /** Returns all stored keys, except those of secrets. */
  keys: (): string[] => [...unsaved.keys(), ...(withLocalStorage(Object.keys) ?? [])].filter((key) => !isSecret(key)),

  clear(): void {
    SECRET_KEYS.forEach(storage.remove)
    unsaved.clear()
    withLocalStorage((store) => store.clear())
  },
}
