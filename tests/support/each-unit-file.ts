/** Runs before each file of unit tests. Resets modules and storage, which the files of a worker share. */
import { vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()
if ('document' in globalThis) {
  // Ignore requests that the previous file may still send.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  // The browser's own timers end with it. Node's would go on when this file's document is gone.
  const browser = document.defaultView!
  vi.stubGlobal('setTimeout', browser.setTimeout.bind(browser))
  vi.stubGlobal('clearTimeout', browser.clearTimeout.bind(browser))
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
  Reflect.deleteProperty(window, 'phone')
}
