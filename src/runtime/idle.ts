/** Runs an action once the phone has nothing else to do; with `timeout`, after so many milliseconds at the latest. */
export function whenIdle(action: () => void, timeout?: number) {
  if (window.requestIdleCallback) window.requestIdleCallback(action, { timeout })
  else setTimeout(action, 500)
}

/** Runs an action when the next frame has been drawn, so that the frame does not wait for it. */
export const afterFrame = (action: () => void) => void requestAnimationFrame(() => setTimeout(action))
