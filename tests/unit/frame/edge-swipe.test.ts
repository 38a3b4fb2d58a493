/*
 * Feeds touch events to the listeners of `useEdgeSwipe` and checks when a swipe goes back and how
 * the page follows the finger. Positions and times are given by the tests, so speed comes from the
 * numbers and not from the clock. Only the slide after a cancelled swipe needs timers, which are
 * faked for that test.
 */
import { expect, test, vi } from 'vitest'
import { useEdgeSwipe } from '@/runtime/edge-swipe'

function pageWithSwipe() {
  const goBack = vi.fn(async () => {})
  const { offset, listeners } = useEdgeSwipe(() => true, goBack)
  const currentTarget = { getBoundingClientRect: () => ({ left: 0, width: 375 }) }
  /** Sends a touch event that happens `timeStamp` milliseconds after the start, with the finger at `x`. */
  const send = (name: keyof typeof listeners, x: number, timeStamp = 0) =>
    listeners[name]({ touches: [{ clientX: x, clientY: 400 }], timeStamp, currentTarget } as unknown as TouchEvent)
  return { goBack, offset, send }
}

/** The finger's position in pixels at different times in milliseconds. At the last one, it leaves the screen. */
type Path = Record<number, number>

// Distances count from the start at 5. The flick moves 65 pixels between 30 and 60 ms and goes
// back after 100 in all, while 90 pixels in 600 ms are too short and slow.
test.each<[swipe: string, goesBack: boolean, path: Path]>([
  ['a flick', true, { 30: 40, 60: 105, 70: 105 }],
  ['a flick on a slow phone, which sends few events,', true, { 150: 105, 155: 105 }],
  ['a short slow swipe', false, { 300: 50, 600: 95, 610: 95 }],
  ['a short slow swipe on a slow phone', false, { 600: 95, 605: 95 }],
  ['a short swipe that stops before the release', false, { 60: 105, 200: 105 }],
  ['a long slow swipe', true, { 900: 150, 1200: 150 }],
  ['a long swipe that ends with a flick to the left', false, { 270: 250, 350: 180, 355: 180 }],
])('%s goes back: %s', async (_swipe, goesBack, path) => {
  const { goBack, send } = pageWithSwipe()
  void send('touchstartPassive', 5)
  // JavaScript lists integer keys in ascending order, so the last time is the release.
  const times = Object.keys(path).map(Number)
  for (const time of times.slice(0, -1)) void send('touchmovePassive', path[time]!, time)
  // The position 0 is a dummy and must not count. If it did, the long slow swipe would seem to end
  // on the left and not go back.
  await send('touchend', 0, times.at(-1))
  expect(goBack).toHaveBeenCalledTimes(goesBack ? 1 : 0)
})

test('after a cancelled swipe the page slides back, and a new touch holds it where it is', () => {
  vi.useFakeTimers()
  const { goBack, offset, send } = pageWithSwipe()
  void send('touchstartPassive', 5)
  void send('touchmovePassive', 205, 20)
  void send('touchcancel', 205, 30)
  // The finger went from 5 to 205, and cancelling does not make the page jump.
  expect(offset.value).toBe(200)
  vi.advanceTimersByTime(100)
  const held = offset.value
  // The bounds are wide on purpose: the page must be on its way, whatever the exact curve of the
  // slide.
  expect(held).toBeGreaterThan(20)
  expect(held).toBeLessThan(180)

  void send('touchstartPassive', 10, 130)
  vi.advanceTimersByTime(300)
  expect(offset.value).toBe(held)
  void send('touchmovePassive', 20, 430)
  // The new touch began at 10, so moving to 20 adds 10 to the held offset instead of starting from
  // zero.
  expect(offset.value).toBe(held + 10)

  void send('touchcancel', 20, 440)
  vi.advanceTimersByTime(300)
  expect(offset.value).toBe(0)
  expect(goBack).not.toHaveBeenCalled()
  vi.useRealTimers()
})
