import { routeTable } from '../../../src/router/routes'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { tour } from '../../tour'

const PAGES = 100
/** The browser's counters also include the nodes of cached SVG pictures. */
const CACHED_NODES = 100
const START = 'commonError404'
/** Pages that redirect, and the start page itself. */
const ELSEWHERE = [START, 'guideGuide', 'shortLink']

/**
 * The pages to open and close. Each is visited twice, because the first visit loads its code and styles, which stay.
 */
const rows = tour.filter(
  ({ route, address, as, taps, settings, device }) =>
    !taps &&
    !settings &&
    !device &&
    !ELSEWHERE.includes(route) &&
    (as ? as === 'agent' : !address.startsWith('/main/')),
)
const visited = Array.from({ length: PAGES / 2 }, (_, step) => rows[Math.floor((step * rows.length * 2) / PAGES)]!)

/** Lists all pending timers in `window.timers`. */
const COUNT_TIMERS = `{
  const [later, cancel, every] = [setTimeout, clearTimeout, setInterval]
  const timers = (window.timers = new Set())
  const kept = (id) => (timers.add(id), id)
  window.setTimeout = (action, ...rest) => {
    const id = kept(later((...values) => (timers.delete(id), action(...values)), ...rest))
    return id
  }
  window.setInterval = (...all) => kept(every(...all))
  window.clearTimeout = window.clearInterval = (id) => (timers.delete(id), cancel(id))
}`

/** Navigates like the browser's forward button. */
const goTo = (app: App, address: string) =>
  app.page.evaluate((to) => {
    history.pushState({ depth: history.state.depth + 1 }, '', to)
    dispatchEvent(new PopStateEvent('popstate'))
  }, address)

async function openAndLeave(app: App, address: string) {
  const isAtStart = (wanted: boolean) =>
    app.page.waitForFunction(
      ([start, is]) => !!document.querySelector(`.page[data-shown=true][data-page=${start}]`) === is,
      [START, wanted],
    )
  await goTo(app, address.replace('{origin}', app.url))
  await isAtStart(false)
  await app.settled()
  await app.page.goBack()
  // Going back once may only have closed a popup.
  while (await app.page.evaluate(() => history.state.depth > 1)) await app.page.goBack()
  await isAtStart(true)
}

test('pages that were opened and left leave no nodes, listeners or timers', async ({ app }) => {
  test.setTimeout(600_000)
  await app.open(routeTable[START].path, { as: 'agent', coarse: true })
  await app.page.evaluate(COUNT_TIMERS)

  async function count() {
    await app.still()
    await app.settled()
    await app.devTools.send('HeapProfiler.collectGarbage')
    const { nodes, jsEventListeners: listeners } = await app.devTools.send('Memory.getDOMCounters')
    return { nodes, listeners, timers: await app.page.evaluate<number>('timers.size') }
  }

  for (const { address } of visited) await openAndLeave(app, address)
  const before = await count()
  for (const { address } of visited) await openAndLeave(app, address)

  await expect.poll(async () => (await count()).nodes).toBeLessThan(before.nodes + CACHED_NODES)
  await expect.poll(async () => (await count()).listeners).toBeLessThanOrEqual(before.listeners)
  // One timer is left: the app's clock.
  await expect.poll(async () => (await count()).timers).toBeLessThanOrEqual(1)
})
