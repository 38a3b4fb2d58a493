import type { App } from '../../tests/support/app'
import { slowDown, type Figure } from './measurement'

const CARDS = 500
/** Pixels a second: a brisk flick, three screens. */
const SPEED = 2400

interface TraceEvent {
  name: string
  args: { hasPartialUpdate?: boolean }
}

/**
 * A finger scrolls from the first card to the last. Frames are counted as the browser's own tools count them: in a
 * dropped one the screen stood still; in a partial one it moved on, and the script's changes came a frame later.
 */
export async function scrollList(app: App): Promise<Figure[]> {
  const answer = await app.ask<{ title: string }[]>(`sale/list?p=${CARDS}`)
  await app.fault({ path: 'sale/list', body: { ...answer, meta: { current_page: 1, last_page: 1 } } })
  await app.open('/sale/list')
  await app.screen.getByRole('article').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  const length = await app.screen.locator('.page-scroller').evaluate((list) => list.scrollHeight - list.clientHeight)

  // The screen moves without the script. Should the script fall too far behind, it scrolls into rows not yet drawn.
  const blanks = await app.screen.locator('.page-scroller').evaluateHandle((list) => {
    const seen = { count: 0 }
    const rows = list.getElementsByTagName('article')
    // On the window, so that it looks before the list has caught up with this scroll.
    addEventListener(
      'scroll',
      () => {
        const edge = Math.min(innerHeight, rows[0]!.parentElement!.getBoundingClientRect().bottom)
        if (rows[rows.length - 1]!.getBoundingClientRect().bottom < edge - 1) seen.count++
      },
      true,
    )
    return seen
  })

  const browser = app.page.context().browser()!
  const session = await slowDown(app)
  // Counted in the thread's own time, which other programs on the machine stretch the least.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await browser.startTracing(app.page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  await session.send('Input.synthesizeScrollGesture', { x: 180, y: 700, yDistance: -length, speed: SPEED })
  const { metrics } = await session.send('Performance.getMetrics')
  const events: TraceEvent[] = JSON.parse(String(await browser.stopTracing())).traceEvents
  await app.screen
    .getByRole('link', { name: answer.data.at(-1)!.title })
    .last()
    .waitFor()

  const frames = (length / SPEED) * 60
  const late = events.filter(({ name }) => name === 'DroppedFrame')
  const partial = late.filter(({ args }) => args.hasPartialUpdate).length
  const busy = metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  return [
    { label: 'frames drawn', value: events.filter(({ name }) => name === 'DrawFrame').length },
    { label: 'dropped', value: late.length - partial, limit: 0 },
    { label: 'partial', value: partial },
    { label: 'with rows missing', value: (await blanks.jsonValue()).count, limit: 0 },
    { label: 'main thread, a frame', value: busy / frames, unit: 'ms', limit: 16 },
  ]
}
