/**
 * Helps work that is in progress when the user looks at another app or locks the phone. The phone may then break the
 * app's connections, or stop its scripts and timers.
 */

/** A timer that ends this many milliseconds late has slept. */
const LATE = 2000

/** After the user's return, the phone may need this many milliseconds to connect to the network again. */
const RECONNECTION_TIME = 3000
const RETRY_AFTER = 1000

/** After a sleep, a request that is still connected gets its response within this time, in milliseconds. */
export const CATCH_UP_TIME = 10_000

/** When the user last returned to the app, or the phone last woke up, as a value of `performance.now()`. */
let returnedAt = -Infinity
/** For each running timer, a function that ends it if it is late. */
const timers = new Set<() => void>()
document.addEventListener('visibilitychange', () => {
  if (document.hidden) return
  returnedAt = performance.now()
  // Some phones stop all timers while they sleep, and then continue them where they were.
  for (const endIfLate of timers) endIfLate()
})

/** Whether the app has been in the background or asleep since `time`, a value of `performance.now()`. */
export const wasAwaySince = (time: number) => document.hidden || returnedAt > time

export async function whenAppVisible() {
  if (!document.hidden) return
  await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }))
}

interface TimerOptions {
  /** False if the timer ends after a sleep, for example because the caller repeats its request with `repeatIfAway`. */
  restarts?: boolean
  /** How long the timer takes when it starts again, in milliseconds. By default, as long as before. */
  restartLength?: number
}

/**
 * Calls `action` after `length` milliseconds, like `setTimeout`. Returns a function that cancels the timer.
 *
 * When the phone wakes up, all timers end at once, before the app has seen the responses that have arrived meanwhile. So
 * a timer that has slept starts again.
 */
export function startTimer(
  length: number,
  action: () => void,
  { restarts = true, restartLength = length }: TimerOptions = {},
): () => void {
  let timer: ReturnType<typeof setTimeout>
  let end: number
  // No `performance.now()`, because on some phones it stands still during the sleep.
  const hasSlept = () => Date.now() > end + LATE

  function start(duration: number) {
    end = Date.now() + duration
    timer = setTimeout(finish, duration)
    timers.add(endIfLate)
  }
  function cancel() {
    clearTimeout(timer)
    timers.delete(endIfLate)
  }
  function finish() {
    cancel()
    if (hasSlept()) {
      returnedAt = performance.now()
      if (restarts) return start(restartLength)
    }
    action()
  }
  function endIfLate() {
    if (hasSlept()) finish()
  }

  start(length)
  return cancel
}

/**
 * Calls `work`. If `work` fails while the user is away, calls it again when the app is visible, and then every second
 * until it succeeds or the phone has had the time to connect again.
 */
export async function repeatIfAway<Result>(work: () => Promise<Result>): Promise<Result> {
  const startedAt = performance.now()
  try {
    return await work()
  } catch (reason) {
    // The app may notice a broken connection only after the user's return.
    if (wasAwaySince(startedAt)) await whenAppVisible()
    else if (wasAwaySince(performance.now() - RECONNECTION_TIME))
      await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER))
    else throw reason
    return repeatIfAway(work)
  }
}
