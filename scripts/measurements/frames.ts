import type { App } from '../../tests/support/app'
import { slowDown, type Figure } from './measurement'

/** One stroke of a finger from a point, in pixels and pixels a second. */
interface Stroke {
  x: number
  y: number
  xDistance?: number
  yDistance?: number
  speed: number
  gestureSourceType?: 'touch'
}

interface TraceEvent {
  name: string
  args: { hasPartialUpdate?: boolean }
}

/**
 * Makes the strokes on a slow phone. Frames are counted as the browser's own tools count them: in a dropped one the
 * screen stood still; in a partial one it moved on, and the script's changes came a frame later.
 */
export async function framesOf(app: App, strokes: Stroke[]): Promise<Figure[]> {
  const browser = app.page.context().browser()!
  const session = await slowDown(app)
  // Counted in the thread's own time, which other programs on the machine stretch the least.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await browser.startTracing(app.page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  for (const stroke of strokes) await session.send('Input.synthesizeScrollGesture', stroke)
  const { metrics } = await session.send('Performance.getMetrics')
  const events: TraceEvent[] = JSON.parse(String(await browser.stopTracing())).traceEvents

  const seconds = strokes.reduce(
    (sum, { xDistance = 0, yDistance = 0, speed }) => sum + Math.hypot(xDistance, yDistance) / speed,
    0,
  )
  const late = events.filter(({ name }) => name === 'DroppedFrame')
  const partial = late.filter(({ args }) => args.hasPartialUpdate).length
  const busy = metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  return [
    { label: 'frames drawn', value: events.filter(({ name }) => name === 'DrawFrame').length },
    { label: 'dropped', value: late.length - partial, limit: 0 },
    { label: 'partial', value: partial },
    { label: 'main thread, a frame', value: busy / (seconds * 60), unit: 'ms', limit: 16 },
  ]
}
