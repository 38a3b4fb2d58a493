/** Delays the chat package, because importing it blocks input for almost half a second on a slow phone. */

/** How long the user must do nothing and nothing may load, in milliseconds. */
const PAUSE = 2000

const INPUTS = ['pointerdown', 'pointermove', 'scroll', 'keydown', 'input']

let isNeeded = false
const waiting = new Set<() => void>()

/** Loads the chat package now. Called when the user opens a chat or the message list. */
export function needChat() {
  isNeeded = true
  for (const start of waiting) start()
}

/** Resolves when the screen is complete and the user pauses, or when they open a chat. */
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
