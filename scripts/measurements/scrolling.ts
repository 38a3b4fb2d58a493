import type { App } from '../../tests/support/app'
import { slowDown, type Figure } from './measurement'

const CARDS = 500
const FRAME = 1000 / 60
/** Pixels a frame: a brisk flick, three screens a second. */
const SPEED = 40

/** Scrolls until the last of the cards has passed, and gives the time from each frame to the next. */
function frameGaps(app: App): Promise<number[]> {
  return app.screen.locator('.page-scroller').evaluate(
    async (scroller, { cards, speed }) => {
      const rows = scroller.getElementsByTagName('article')
      const gaps: number[] = []
      let before = await new Promise(requestAnimationFrame)
      for (let moved = true; moved || rows.length < cards;) {
        const top = scroller.scrollTop
        scroller.scrollTop = top + speed
        moved = scroller.scrollTop > top
        const now = await new Promise(requestAnimationFrame)
        gaps.push(now - before)
        before = now
      }
      return gaps
    },
    { cards: CARDS, speed: SPEED },
  )
}

async function measureScrolling(app: App): Promise<Figure[]> {
  await app.screen.getByRole('article').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  const session = await slowDown(app)
  // Counted in the thread's own time, which other programs on the machine do not stretch.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  const gaps = await frameGaps(app)
  const { metrics } = await session.send('Performance.getMetrics')
  const busy = metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  const dropped = gaps.reduce((sum, gap) => sum + Math.max(Math.round(gap / FRAME) - 1, 0), 0)
  return [
    { label: 'frames', value: gaps.length },
    { label: 'dropped', value: dropped, limit: 0 },
    { label: 'longest frame', value: Math.max(...gaps), unit: 'ms' },
    { label: 'main thread, a frame', value: busy / gaps.length, unit: 'ms', limit: 16 },
  ]
}

/** All cards come as one page; their pictures load as they come near. */
export async function scrollLoadedList(app: App) {
  const answer = await (await fetch(`${app.url}/api/v1.0/sale/list?p=${CARDS}`)).json()
  await app.fault({ path: 'sale/list', body: { ...answer, meta: { current_page: 1, last_page: 1 } } })
  await app.open('/sale/list')
  return measureScrolling(app)
}

export async function scrollWhilePaging(app: App) {
  await app.open('/sale/list')
  return measureScrolling(app)
}
