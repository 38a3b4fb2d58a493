/** Runs before each file of unit tests: a worker's files share its browser, but each finds the app and the phone as new. */
import { vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()
if ('document' in globalThis) {
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
}
