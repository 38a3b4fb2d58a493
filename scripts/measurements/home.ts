import type { App } from '../../tests/support/app'
import { median, slowDown, type Figure } from './measurement'

const RUNS = 5

/** Runs in the page: notes the end of the frame that shows banner, icons, prices and the first card, and then their pictures. */
const WATCH_FIRST_SCREEN = `
  const painted = (test) => new Promise((resolve, reject) => {
    const afterFrame = () => scheduler.postTask(() => resolve(performance.now()), { priority: 'user-blocking' })
    const look = () => (test() ? afterFrame() : requestAnimationFrame(look))
    requestAnimationFrame(look)
    setTimeout(() => reject(new Error('The home page was not drawn')), 30_000)
  })
  const parts = ['[aria-label=焦点图] img', 'main nav button', 'main button small', 'main article']
  window.drawn = painted(() => parts.every((part) => document.querySelector(part)))
  window.pictured = drawn.then(() => {
    const inSight = ({ top, left }) => top < innerHeight && left >= 0 && left < innerWidth
    const pictures = [...document.images].filter((picture) => inSight(picture.getBoundingClientRect()))
    return painted(() => pictures.every((picture) => picture.complete))
  })`

/** One start in a new browser profile, with nothing cached. All times count from the first request for the app. */
async function start(app: App) {
  await app.open('/com/error/404')
  await app.page.goto('about:blank')
  await app.ownPage.addInitScript(WATCH_FIRST_SCREEN)
  const session = await slowDown(app)
  await session.send('Network.clearBrowserCache')
  // The browser waits by itself; what the test tools would put into the page to wait there takes its time.
  const promised = async (name: string) =>
    (await session.send('Runtime.evaluate', { expression: name, awaitPromise: true })).result.value as number
  await app.page.goto(app.url, { waitUntil: 'commit' })
  const drawn = await promised('drawn')
  const pictured = await promised('pictured')
  const files = await app.page.evaluate(() =>
    performance.getEntriesByType('resource').map((file) => file.toJSON() as PerformanceResourceTiming),
  )
  const settings = files.find(({ name }) => name.endsWith('/system_setting.json'))!
  const code = files.filter(({ name, responseEnd }) => /\.(js|css)$/.test(name) && responseEnd < drawn)
  return {
    drawn,
    pictured,
    settingsAsked: settings.startTime,
    dataAsked: files.find(({ name }) => name.includes('/push/resources'))!.startTime,
    kilobytes: code.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
  }
}

export async function drawHome(app: App): Promise<Figure[]> {
  const starts: Awaited<ReturnType<typeof start>>[] = []
  while (starts.length < RUNS) starts.push(await start(app))
  const usual = (key: keyof (typeof starts)[number]) => median(starts.map((each) => each[key]))
  return [
    { label: 'its settings are asked for', value: usual('settingsAsked'), unit: 'ms' },
    { label: 'its data are asked for', value: usual('dataAsked'), unit: 'ms' },
    { label: 'drawn, from a cold start', value: usual('drawn'), unit: 'ms', limit: 650 },
    { label: 'with its pictures', value: usual('pictured'), unit: 'ms' },
    { label: 'script and style before it is drawn', value: usual('kilobytes'), unit: 'KB', limit: 120 },
  ]
}
