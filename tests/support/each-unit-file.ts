/** Runs before each file of unit tests, because the files of a worker share modules, storage, document and timers. */
import timers from 'node:timers'
import { afterAll, vi } from 'vitest'

vi.resetModules()
vi.unstubAllGlobals()

// Stop all timers at the end of the file. They would run in the next file, and endlessly if it uses fake timers.
const started: NodeJS.Timeout[] = []
let isOver = false
for (const name of ['setTimeout', 'setInterval'] as const) {
  const start = (...args: Parameters<typeof timers.setTimeout>) => {
    if (isOver) return undefined
    const timer = timers[name](...args)
    started.push(timer)
    return timer
  }
  Object.assign(globalThis, { [name]: start })
}
afterAll(async () => {
  await vi.dynamicImportSettled()
  isOver = true
  vi.useRealTimers()
  started.forEach(clearTimeout)
  // Also cancels animation frames.
  await (globalThis as { happyDOM?: { abort(): Promise<void> } }).happyDOM?.abort()
})

if ('document' in globalThis) {
  // Ignore requests that the previous file may still send.
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  for (const storage of [localStorage, sessionStorage]) storage.clear()
  document.body.replaceChildren()
  Reflect.deleteProperty(window, 'phone')
}
