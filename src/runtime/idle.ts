/**
 * Runs an action when the browser is idle, or after `timeout` milliseconds at the latest. If the browser cannot report
 * when it is idle, the action runs after a fixed delay instead.
 */
export function whenIdle(action: () => void, timeout?: number) {
  if (window.requestIdleCallback) window.requestIdleCallback(action, { timeout })
  else setTimeout(action, 500)
}

/** Runs an action after the browser has drawn the next frame, so that the action does not delay this frame. */
export const afterFrame = (action: () => void) => void requestAnimationFrame(() => setTimeout(action))

/** Runs an action in a new task. If the browser can, it does so before it draws the next frame. */
export function inNewTask(action: () => void) {
  if (window.scheduler?.postTask) void window.scheduler.postTask(action, { priority: 'user-blocking' })
  else setTimeout(action)
}
