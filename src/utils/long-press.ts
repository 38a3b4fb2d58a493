const HOLD_TIME = 500

/**
 * Runs an action if the user keeps pressing an element for half a second. Call this function on `pointerdown`. The
 * action does not run if the user starts to scroll before that, because the browser then sends `pointercancel`.
 */
export function awaitLongPress({ currentTarget }: PointerEvent, action: () => void) {
  const timer = setTimeout(action, HOLD_TIME)
  const press = new AbortController()
  const { signal } = press
  signal.addEventListener('abort', () => clearTimeout(timer))
  currentTarget?.addEventListener('contextmenu', (event) => event.preventDefault(), { signal })
  for (const end of ['pointerup', 'pointercancel', 'pointerleave']) {
    currentTarget?.addEventListener(end, () => press.abort(), { signal })
  }
}
