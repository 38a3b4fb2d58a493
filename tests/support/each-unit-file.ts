/** Runs before each file of unit tests: a worker's files share its browser, but each finds the app and the phone as new. */
import { vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()
if ('document' in globalThis) {
  // What the last file has left running may still ask for something.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
}
