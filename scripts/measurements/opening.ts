import type { App } from '../../tests/support/app'
import { median, slowDown, type Figure } from './measurement'

/** The simulated response time of the record in milliseconds, so that the page first shows its placeholder. */
const ANSWER_TIME = 300
const RUNS = 5

interface Road {
  list: string
  route: string
  /** The API path of the record. */
  path: string
  /** The paths of further requests, whose responses arrive one after the other. */
  further?: string[]
}

/** Taps a card, and measures the time until the page's first frame and until its picture is visible. */
function timeOpening(app: App, { route }: Road) {
  return app.screen
    .getByRole('article')
    .first()
    .getByRole('heading')
    .evaluate(async (card: HTMLElement, name) => {
      let shift = 0
      new PerformanceObserver((shifts) => {
        for (const entry of shifts.getEntries()) shift += (entry as PerformanceEntry & { value: number }).value
      }).observe({ type: 'layout-shift' })

      const start = performance.mark('tap').startTime
      card.click()
      const times = []
      for (const shape of [':is(.skeleton, .detail-page)', '.gallery .v-image--success']) {
        do {
          if ((await new Promise(requestAnimationFrame)) > start + 15_000) throw new Error(`${shape} never came`)
        } while (!document.querySelector(`[data-page=${name}] ${shape}`))
        // Wait for a new task, because it runs after this frame has been painted.
        await new Promise((resolve) => setTimeout(resolve))
        times.push(performance.mark('drawn').startTime - start)
      }
      await new Promise((resolve) => setTimeout(resolve, 1500))
      return { frame: times[0]!, picture: times[1]!, shift }
    }, route)
}

/** Restarts the app and opens a record, so that nothing has been rendered or compiled before. */
async function openFirst(app: App, road: Road) {
  await app.open(road.list)
  await app.screen.getByRole('article').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  await slowDown(app)

  const browser = app.ownPage.context().browser()!
  await browser.startTracing(app.ownPage, { categories: ['blink.user_timing'] })
  const times = await timeOpening(app, road)
  const marks: { name: string; tts: number }[] = JSON.parse(String(await browser.stopTracing())).traceEvents
  // Processor time, because other programs on the machine affect it least.
  const busyAt = (name: string) => marks.find((mark) => mark.name === name)!.tts / 1000
  return { ...times, busy: busyAt('drawn') - busyAt('tap') }
}

async function open(app: App, road: Road): Promise<Figure[]> {
  await app.fault({ path: road.path, delay: ANSWER_TIME })
  for (const [index, path] of (road.further ?? []).entries()) await app.fault({ path, delay: 100 * (index + 1) })
  const runs = []
  while (runs.length < RUNS) runs.push(await openFirst(app, road))
  return [
    { label: 'first frame', value: median(runs.map(({ frame }) => frame)), unit: 'ms', limit: 100 },
    { label: 'of that, the main thread', value: median(runs.map(({ busy }) => busy)), unit: 'ms' },
    {
      label: `picture, with an answer that takes ${ANSWER_TIME} ms`,
      value: median(runs.map(({ picture }) => picture)),
      unit: 'ms',
    },
    { label: 'layout shift', value: Math.max(...runs.map(({ shift }) => shift)) * 1000, unit: '‰', limit: 0 },
  ]
}

export const openListing = (app: App) => open(app, { list: '/sale/list', route: 'saleDetail', path: 'sale/get' })

export const openProject = (app: App) =>
  open(app, {
    list: '/house/list',
    route: 'housesDetail',
    path: 'houses/get',
    further: ['houses/enrolls', 'topic/list', 'push/resources/inner', 'houses/new/list', 'houses/around'],
  })
