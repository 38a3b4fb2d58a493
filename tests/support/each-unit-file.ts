/** Runs before each file of unit tests. Resets modules and storage, which the files of a worker share. */
import { vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()
if ('document' in globalThis) {
  // Ignore requests that the previous file may still send.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  // A timer can outlive the document of its test file. Do not run its action then.
  const browser = document.defaultView!
  const isOpen = () => globalThis.document?.defaultView === browser
  const startTimer = browser.setTimeout.bind(browser)
  vi.stubGlobal('setTimeout', (action: () => void, delay?: number) => startTimer(() => isOpen() && action(), delay))
  vi.stubGlobal('clearTimeout', browser.clearTimeout.bind(browser))
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
  Reflect.deleteProperty(window, 'phone')
}
