import type { CDPSession } from 'playwright-core'
import type { App } from '../../tests/support/app'
import { slowDown, type Figure } from './measurement'

/** The scroll speed in pixels per second: three screens. */
const SPEED = 2400

/** A touch gesture, and its duration in frames. */
interface Gesture {
  frames: number
  make(session: CDPSession): Promise<unknown>
}

export const scrollBy = (length: number): Gesture => ({
  frames: (length / SPEED) * 60,
  make: (session) =>
    session.send('Input.synthesizeScrollGesture', { x: 180, y: 700, yDistance: -length, speed: SPEED }),
})

/** Drags from one corner of the screen to the other. The browser handles one touch move per frame. */
export const dragAcross = (frames: number): Gesture => ({
  frames,
  async make(session) {
    for (let frame = 0; frame <= frames; frame++) {
      const touchPoints = [{ x: 330 - (290 * frame) / frames, y: 760 - (660 * frame) / frames }]
      await session.send('Input.dispatchTouchEvent', { type: frame ? 'touchMove' : 'touchStart', touchPoints })
    }
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  },
})

interface TraceEvent {
  name: string
  args: { hasPartialUpdate?: boolean }
}

/**
 * Runs the gesture on a slow phone and counts the frames as DevTools does. In a dropped frame the screen did not
 * change. In a partial one it scrolled, but the script's changes came a frame later.
 */
export async function framesOf(app: App, gesture: Gesture): Promise<Figure[]> {
  const browser = app.ownPage.context().browser()!
  const session = await slowDown(app)
  // Measure processor time, because other programs on the machine affect it least.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await browser.startTracing(app.ownPage, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  await gesture.make(session)
  const { metrics } = await session.send('Performance.getMetrics')
  const events: TraceEvent[] = JSON.parse(String(await browser.stopTracing())).traceEvents

  const drawn = events.filter(({ name }) => name === 'DrawFrame').length
  // On a busy machine the browser may merge the steps of a gesture. The result then says nothing about the app.
  if (drawn < gesture.frames / 10) throw new Error(`The gesture arrived as a jump of ${drawn} frames: measure again`)

  const late = events.filter(({ name }) => name === 'DroppedFrame')
  const partial = late.filter(({ args }) => args.hasPartialUpdate).length
  const busy = metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  return [
    { label: 'frames drawn', value: drawn },
    { label: 'dropped', value: late.length - partial, limit: 0 },
    { label: 'partial', value: partial },
    { label: 'main thread, a frame', value: busy / gesture.frames, unit: 'ms', limit: 16 },
  ]
}
