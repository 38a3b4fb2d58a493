/** Runs before each file of unit tests: a worker's files share its browser, but each finds the app and the phone as new. */
import { vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()
if ('document' in globalThis) {
  // What the last file has left running may still ask for something.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  // The browser's own timers end with it. Node's would go on when this file's document is gone.
  const browser = document.defaultView!
  vi.stubGlobal('setTimeout', browser.setTimeout.bind(browser))
  vi.stubGlobal('clearTimeout', browser.clearTimeout.bind(browser))
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
  Reflect.deleteProperty(window, 'phone')
}
