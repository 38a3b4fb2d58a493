import type { App } from '../../tests/support/app'
import { slowDown, type Figure } from './measurement'

const RUNS = 5

/** Runs in the page: notes the frame in which the banner, the icons, the prices and the first card all stand. */
const WATCH_FIRST_SCREEN = `
  window.drawn = new Promise((resolve) => {
    const parts = ['[aria-label=焦点图] img', 'main nav button', 'main button small', 'main article']
    const look = () =>
      parts.every((part) => document.querySelector(part))
        ? setTimeout(() => resolve(performance.now()))
        : requestAnimationFrame(look)
    requestAnimationFrame(look)
  })`

/** One start in a new browser profile, with nothing cached. Both times count from the first request for the app. */
async function start(app: App) {
  await app.open('/com/error/404')
  await app.page.goto('about:blank')
  await app.page.addInitScript(WATCH_FIRST_SCREEN)
  const session = await slowDown(app)
  await session.send('Network.clearBrowserCache')
  await app.page.goto(app.url, { waitUntil: 'commit' })
  const drawn = await app.page.evaluate<number>('window.drawn')
  const settingsRead = await app.page.evaluate(
    (address) => (performance.getEntriesByName(address)[0] as PerformanceResourceTiming).responseEnd,
    `${app.url}/system_setting.json`,
  )
  return { drawn, settingsRead }
}

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!

export async function drawHome(app: App): Promise<Figure[]> {
  const starts = []
  while (starts.length < RUNS) starts.push(await start(app))
  const fromSettings = median(starts.map(({ drawn, settingsRead }) => drawn - settingsRead))
  return [
    { label: 'from its settings', value: fromSettings, unit: 'ms', limit: 1000 },
    { label: 'from a cold start', value: median(starts.map(({ drawn }) => drawn)), unit: 'ms' },
  ]
}
