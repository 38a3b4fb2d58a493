import { readFile } from 'node:fs/promises'
import { setTimeout as sleep } from 'node:timers/promises'
import { cases } from '../../portal/city/cases'
import { storedEarlier, type App } from '../../tests/support/app'
import { Tab } from '../../tests/support/tab'
import { median, type Figure } from './measurement'

const RUNS = 5
/**
 * For how many milliseconds after the first screen long tasks are counted. The chat package is only loaded after a
 * longer pause.
 */
const REST = 2000

interface Start {
  name: string
  address: string
  as?: string
  /** Selectors of all elements that the first screen must show. */
  parts: string[]
  /**
   * How many times as long as its finished document the screen may take. Each limit is a tenth above the value from
   * before the sections were rendered one by one.
   */
  limit: number
  /** The limits after the first paint, in milliseconds. */
  longest?: number
  blocked?: number
  /** The limit for the size of its script and style, in kilobytes. */
  size?: number
}

const DETAIL = ['.gallery .v-image--success', '.detail-page h1']
const HOME = {
  address: '/',
  parts: ['[aria-label=焦点图] img', 'main nav button', 'main button small', 'main article'],
  longest: 100,
  blocked: 150,
  size: 120,
}

const STARTS: Start[] = [
  { name: 'home', ...HOME, limit: 3.4 },
  { name: "home, logged in, with the release's chat package", ...HOME, as: 'member', limit: 3.5 },
  { name: 'a list', address: '/sale/list', parts: ['main article'], limit: 3.4, longest: 120 },
  { name: 'a listing', address: `/sale/detail?id=${cases.sale.complete}`, parts: DETAIL, limit: 3.9 },
  { name: 'a project', address: `/house/detail?id=${cases.house.complete}`, parts: DETAIL, limit: 4.1, longest: 100 },
]

/** Runs in the page. Sets `window.drawn` to a promise of the time when all parts are visible. */
const watchFor = (parts: string[]) => `
  window.longTasks = []
  new PerformanceObserver((tasks) => longTasks.push(...tasks.getEntries())).observe({ type: 'longtask' })
  window.drawn = new Promise((resolve) => {
    const afterFrame = () => scheduler.postTask(() => resolve(performance.now()), { priority: 'user-blocking' })
    const isShown = (part) => document.querySelector('.page[data-shown=true] ' + part)
    const look = () => (${JSON.stringify(parts)}.every(isShown) ? afterFrame() : requestAnimationFrame(look))
    requestAnimationFrame(look)
  })`

/** A dot in place of the demo's SVG pictures. A phone parses each SVG as a document, but decodes photos in parallel. */
const PICTURE = Buffer.from('R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQBADs=', 'base64')

/**
 * Runs in the page. Returns the sizes of the scripts and styles that were requested before the first paint, and the
 * durations of the long tasks after it. Later files are for other pages.
 */
function lookBack() {
  const painted = performance.getEntriesByName('first-contentful-paint')[0]!.startTime
  const files = performance.getEntriesByType('resource').map((file) => file.toJSON() as PerformanceResourceTiming)
  const first = files.filter(({ name, startTime }) => /\.(js|css)$/.test(name) && startTime < painted)
  const { longTasks } = window as unknown as { longTasks: PerformanceEntry[] }
  return {
    sizes: first.map(({ encodedBodySize }) => encodedBodySize),
    tasks: longTasks.filter(({ startTime }) => startTime > painted).map(({ duration }) => duration),
  }
}

/** Runs in the page. Returns the screen as a document without scripts. */
function finishedDocument() {
  const copy = document.documentElement.cloneNode(true) as Element
  for (const script of copy.querySelectorAll('script, link[rel=modulepreload]')) script.remove()
  return `<!doctype html>${copy.outerHTML}`
}

/** Starts the app at this address in a new tab, without any cache, or opens its finished document instead. */
async function start(app: App, { address, parts, as }: Start, finished?: string) {
  const { page, devTools } = await Tab.open(app.browser, {})
  await page.setViewportSize({ width: 375, height: 812 })
  await page.addInitScript(`Object.assign(localStorage, ${JSON.stringify(storedEarlier(as))})`)
  await page.addInitScript(watchFor(parts))
  await page.route('**/pictures/**', (route) => route.fulfill({ body: PICTURE, contentType: 'image/gif' }))
  // The demo's stand-in still has to connect, so it runs after the real package.
  await page.route('**/assets/chat-*.js', async (route) => {
    const chat = await readFile('node_modules/@yxim/nim-web-sdk/dist/SDK/NIM_Web_NIM.js', 'utf8')
    const response = await route.fetch()
    await route.fulfill({ response, body: `${chat};${await response.text()}` })
  })
  if (finished)
    await page.route(app.url + address, (route) => route.fulfill({ body: finished, contentType: 'text/html' }))
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  await page.goto(app.url + address, { waitUntil: 'commit' })
  // Wait with DevTools, because Playwright's own waiting runs code in the page and takes time.
  const { result } = await devTools.send('Runtime.evaluate', { expression: 'drawn', awaitPromise: true })
  const drawn: number = result.value
  const screen = finished ?? (await page.evaluate(finishedDocument))
  const { sizes, tasks } = finished ? { sizes: [], tasks: [] } : await sleep(REST).then(() => page.evaluate(lookBack))
  await page.context().close()
  return {
    drawn,
    kilobytes: sizes.reduce((sum, size) => sum + size / 1000, 0),
    screen,
    longest: Math.max(0, ...tasks),
    blocked: tasks.reduce((sum, length) => sum + length - 50, 0),
  }
}

export async function startCold(app: App): Promise<Figure[]> {
  const figures: Figure[] = []
  for (const each of STARTS) {
    const starts: Awaited<ReturnType<typeof start>>[] = []
    const documents: typeof starts = []
    while (starts.length < RUNS) {
      const one = await start(app, each)
      starts.push(one)
      documents.push(await start(app, each, one.screen))
    }
    const usual = (key: 'drawn' | 'kilobytes' | 'longest' | 'blocked', runs = starts) =>
      median(runs.map((one) => one[key]))
    figures.push(
      { label: `${each.name}, drawn`, value: usual('drawn'), unit: 'ms' },
      {
        label: 'compared with its finished document',
        value: usual('drawn') / usual('drawn', documents),
        unit: 'times as long',
        limit: each.limit,
      },
      { label: 'longest task after the first paint', value: usual('longest'), unit: 'ms', limit: each.longest },
      { label: 'blocked after the first paint', value: usual('blocked'), unit: 'ms', limit: each.blocked },
      {
        label: 'script and style requested before the first paint',
        value: usual('kilobytes'),
        unit: 'KB',
        limit: each.size,
      },
    )
  }
  return figures
}
