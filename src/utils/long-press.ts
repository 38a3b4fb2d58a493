const HOLD_TIME = 500

/** Runs an action if the user keeps pressing an element. Call this function on `pointerdown`. */
export function awaitLongPress({ currentTarget }: PointerEvent, action: () => void) {
  const timer = setTimeout(action, HOLD_TIME)
  const press = new AbortController()
  const { signal } = press
  signal.addEventListener('abort', () => clearTimeout(timer))
  currentTarget?.addEventListener('contextmenu', (event) => event.preventDefault(), { signal })
  // The browser sends `pointercancel` when the user starts to scroll.
  for (const end of ['pointerup', 'pointercancel', 'pointerleave']) {
    currentTarget?.addEventListener(end, () => press.abort(), { signal })
  }
}
