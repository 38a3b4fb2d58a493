import { setTimeout as sleep } from 'node:timers/promises'
import { cases } from '../../portal/city/cases'
import { storedEarlier, type App } from '../../tests/support/app'
import { Tab } from '../../tests/support/tab'
import { median, type Figure } from './measurement'

const RUNS = 9
/** How long each start is measured, in milliseconds. At full speed, the page is complete by then. */
const SPAN = 3000

interface Start {
  name: string
  address: string
  as?: string
  /** The limit for the size of its script and style, in kilobytes. Without a limit, the size is not measured. */
  limit?: number
}

const STARTS: Start[] = [
  { name: 'home', address: '/', limit: 120 },
  { name: 'home, logged in', address: '/', as: 'member', limit: 120 },
  { name: 'a list', address: '/sale/list' },
  { name: 'a listing', address: `/sale/detail?id=${cases.sale.complete}` },
  { name: 'a project', address: `/house/detail?id=${cases.house.complete}` },
]

/** A dot in place of the demo's SVG pictures. A phone parses each SVG as a document, but decodes photos in parallel. */
const PICTURE = Buffer.from('R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQBADs=', 'base64')

/**
 * Runs in the page. Returns the size of the scripts and styles that were requested before the first paint, in kilobytes.
 * Later files are for other pages.
 */
function sizeOfFirstFiles() {
  const painted = performance.getEntriesByName('first-contentful-paint')[0]!.startTime
  const files = performance.getEntriesByType('resource').map((file) => file.toJSON() as PerformanceResourceTiming)
  const first = files.filter(({ name, startTime }) => /\.(js|css)$/.test(name) && startTime < painted)
  return first.reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0)
}

/** Opens a new tab without any cache, with the storage of a phone on which the app has been used before. */
async function openTab(app: App, as?: string) {
  const { page, devTools } = await Tab.open(app.browser, {})
  await page.setViewportSize({ width: 375, height: 812 })
  await page.addInitScript(`Object.assign(localStorage, ${JSON.stringify(storedEarlier(as))})`)
  await page.route('**/pictures/**', (route) => route.fulfill({ body: PICTURE, contentType: 'image/gif' }))
  return { page, devTools }
}

/** Resolves to the processor time that the start takes, because other programs on the machine affect it least. */
async function busyTime(app: App, { address, as }: Start): Promise<number> {
  const { page, devTools } = await openTab(app, as)
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' })
  await page.goto(app.url + address, { waitUntil: 'commit' })
  await sleep(SPAN)
  const { metrics } = await devTools.send('Performance.getMetrics')
  await page.context().close()
  return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
}

async function firstKilobytes(app: App, { address, as }: Start): Promise<number> {
  const { page, devTools } = await openTab(app, as)
  // A fast computer would request the files of other pages before the first paint.
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.goto(app.url + address)
  await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length)
  await page.waitForLoadState('networkidle')
  const kilobytes = await page.evaluate(sizeOfFirstFiles)
  await page.context().close()
  return kilobytes
}

export async function startCold(app: App): Promise<Figure[]> {
  const figures: Figure[] = []
  for (const each of STARTS) {
    const times: number[] = []
    while (times.length < RUNS) times.push(await busyTime(app, each))
    figures.push({ label: `${each.name}, main thread`, value: median(times), unit: 'ms' })
    if (!each.limit) continue
    figures.push({
      label: 'script and style requested before the first paint',
      value: await firstKilobytes(app, each),
      unit: 'KB',
      limit: each.limit,
    })
  }
  return figures
}
