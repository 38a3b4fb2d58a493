/** Delays the import of the chat library, because this import blocks input for a moment on a slow phone. */

/** The import starts after this time without input or network activity, in milliseconds. */
const IDLE_TIME = 2000
/** The import never starts later than this, because users who keep scrolling also need to see their unread messages. */
const LONGEST_DELAY = 8000

const INPUTS = ['pointerdown', 'pointermove', 'scroll', 'keydown', 'input']

let isNeeded = false
const waiting = new Set<() => void>()

/** Lets the app import the chat library at once. Called when the user opens a chat or the message list. */
export function needChat() {
  isNeeded = true
  for (const start of waiting) start()
}

/** Resolves when the user opens a chat or the message list, does nothing for a while, or after `LONGEST_DELAY`. */
export async function whenChatNeeded() {
  if (isNeeded) return
  const over = new AbortController()
  await new Promise<void>((resolve) => {
    let idle: ReturnType<typeof setTimeout>
    const restart = () => {
      clearTimeout(idle)
      idle = setTimeout(resolve, IDLE_TIME)
    }
    const responses = new PerformanceObserver(restart)
    responses.observe({ type: 'resource' })
    over.signal.onabort = () => responses.disconnect()
    for (const input of INPUTS) addEventListener(input, restart, { capture: true, passive: true, signal: over.signal })
    waiting.add(resolve)
    setTimeout(resolve, LONGEST_DELAY)
    restart()
  })
  over.abort()
}
