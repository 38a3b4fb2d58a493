import { cases } from '../../portal/city/cases'
import { storedEarlier, type App } from '../../tests/support/app'
import { Tab } from '../../tests/support/tab'
import { median, type Figure } from './measurement'

const RUNS = 5

interface Start {
  name: string
  address: string
  /** Selectors of all elements that the first screen must show. */
  parts: string[]
  limit: number
}

const DETAIL = ['.gallery .v-image--success', '.detail-page h1']

const STARTS: Start[] = [
  {
    name: 'home',
    address: '/',
    parts: ['[aria-label=焦点图] img', 'main nav button', 'main button small', 'main article'],
    limit: 850,
  },
  { name: 'a list', address: '/sale/list', parts: ['main article'], limit: 1100 },
  { name: 'a listing', address: `/sale/detail?id=${cases.sale.complete}`, parts: DETAIL, limit: 1100 },
  { name: 'a project', address: `/house/detail?id=${cases.house.complete}`, parts: DETAIL, limit: 1100 },
]

/** Runs in the page. Sets `window.drawn` to a promise of the time when all parts are visible. */
const watchFor = (parts: string[]) => `
  window.drawn = new Promise((resolve) => {
    const afterFrame = () => scheduler.postTask(() => resolve(performance.now()), { priority: 'user-blocking' })
    const isShown = (part) => document.querySelector('.page[data-shown=true] ' + part)
    const look = () => (${JSON.stringify(parts)}.every(isShown) ? afterFrame() : requestAnimationFrame(look))
    requestAnimationFrame(look)
  })`

/** A dot in place of the demo's SVG pictures. A phone parses each SVG as a document, but decodes photos in parallel. */
const PICTURE = Buffer.from('R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQBADs=', 'base64')

/** Starts the app at this address in a new tab, without any cache. */
async function start(app: App, { address, parts }: Start) {
  const { page, devTools } = await Tab.open(app.browser, {})
  await page.setViewportSize({ width: 375, height: 812 })
  await page.addInitScript(`Object.assign(localStorage, ${JSON.stringify(storedEarlier())})`)
  await page.addInitScript(watchFor(parts))
  await page.route('**/pictures/**', (route) => route.fulfill({ body: PICTURE, contentType: 'image/gif' }))
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  await page.goto(app.url + address, { waitUntil: 'commit' })
  // Wait with DevTools, because Playwright's own waiting runs code in the page and takes time.
  const { result } = await devTools.send('Runtime.evaluate', { expression: 'drawn', awaitPromise: true })
  const drawn: number = result.value
  const kilobytes = await page.evaluate(
    (end) =>
      performance
        .getEntriesByType('resource')
        .map((file) => file.toJSON() as PerformanceResourceTiming)
        .filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd < end)
        .reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0),
    drawn,
  )
  await page.context().close()
  return { drawn, kilobytes }
}

export async function startCold(app: App): Promise<Figure[]> {
  const figures: Figure[] = []
  for (const each of STARTS) {
    const starts: Awaited<ReturnType<typeof start>>[] = []
    while (starts.length < RUNS) starts.push(await start(app, each))
    const usual = (key: 'drawn' | 'kilobytes') => median(starts.map((one) => one[key]))
    figures.push({ label: `${each.name}, drawn`, value: usual('drawn'), unit: 'ms', limit: each.limit })
    figures.push({ label: 'script and style before that', value: usual('kilobytes'), unit: 'KB' })
  }
  return figures
}
