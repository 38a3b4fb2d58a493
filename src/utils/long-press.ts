const HOLD_TIME = 500

/** Runs the action after a long press. Call it on `pointerdown`. */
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
