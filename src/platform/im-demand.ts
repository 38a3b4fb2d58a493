/**
 * Decides when the app imports the library of the chat service. On a slow phone, this import blocks input for almost
 * half a second. So the app waits until the user opens a chat, or does nothing for a while.
 */

/**
 * The app imports the chat library in the first pause of this length, in milliseconds. A pause means that the user does
 * nothing and no response arrives.
 */
const PAUSE = 2000

const INPUTS = ['pointerdown', 'pointermove', 'scroll', 'keydown', 'input']

let isNeeded = false
const waiting = new Set<() => void>()

/** Lets the app import the chat library at once. Called when the user opens a chat or the message list. */
export function needChat() {
  isNeeded = true
  for (const start of waiting) start()
}

/**
 * The app waits for this function before it imports the chat library, because the import blocks input for a moment.
 * Resolves at the latest when the user opens a chat or the message list, because both need the library. Resolves
 * earlier if the user does nothing and no response arrives for two seconds, because the user hardly notices the
 * import then.
 */
export async function whenChatNeeded() {
  if (isNeeded) return
  const over = new AbortController()
  let timer: ReturnType<typeof setTimeout>
  await new Promise<void>((resolve) => {
    const restart = () => {
      clearTimeout(timer)
      timer = setTimeout(resolve, PAUSE)
    }
    const responses = new PerformanceObserver(restart)
    responses.observe({ type: 'resource' })
    over.signal.onabort = () => responses.disconnect()
    for (const input of INPUTS) addEventListener(input, restart, { capture: true, passive: true, signal: over.signal })
    waiting.add(resolve)
    restart()
  })
  clearTimeout(timer!)
  over.abort()
}
