import type { App } from '../../tests/support/app'
import { median, slowDown, type Figure } from './measurement'

const RUNS = 5

/**
 * Runs in the page. The first screen is drawn when the browser says that it has put the first card's title on the
 * display, and the banner, the icons and the prices stand above it.
 */
const WATCH_FIRST_SCREEN = `
  const until = (test) => new Promise((resolve) => {
    const look = () => (test() ? resolve(performance.now()) : requestAnimationFrame(look))
    look()
  })
  new MutationObserver(() => document.querySelector('main article h3')?.setAttribute('elementtiming', 'card'))
    .observe(document, { childList: true, subtree: true })
  const card = new Promise((resolve) =>
    new PerformanceObserver((list) => resolve(list.getEntries()[0].renderTime)).observe({ type: 'element' }))
  const above = until(() => ['[aria-label=焦点图] img', 'main nav button', 'main button small'].every((part) => document.querySelector(part)))
  window.drawn = Promise.all([card, above]).then((times) => Math.max(...times))
  window.pictured = drawn.then(() => {
    const pictures = [...document.querySelectorAll('[aria-label=焦点图] img, nav img, main article img')]
    return until(() => pictures.every((picture) => picture.complete))
  })`

/** One start in a new browser profile, with nothing cached. All times count from the first request for the app. */
async function start(app: App) {
  await app.open('/com/error/404')
  await app.page.goto('about:blank')
  await app.page.addInitScript(WATCH_FIRST_SCREEN)
  const session = await slowDown(app)
  await session.send('Network.clearBrowserCache')
  await app.page.goto(app.url, { waitUntil: 'commit' })
  const drawn = await app.page.evaluate<number>('window.drawn')
  const pictured = await app.page.evaluate<number>('window.pictured')
  const settingsRead = await app.page.evaluate(
    (address) => (performance.getEntriesByName(address)[0] as PerformanceResourceTiming).responseEnd,
    `${app.url}/system_setting.json`,
  )
  return { drawn, pictured, settingsRead }
}

export async function drawHome(app: App): Promise<Figure[]> {
  const starts = []
  while (starts.length < RUNS) starts.push(await start(app))
  const fromSettings = median(starts.map(({ drawn, settingsRead }) => drawn - settingsRead))
  return [
    { label: 'from its settings', value: fromSettings, unit: 'ms', limit: 1000 },
    {
      label: 'with its pictures',
      value: median(starts.map(({ pictured, settingsRead }) => pictured - settingsRead)),
      unit: 'ms',
    },
    { label: 'from a cold start', value: median(starts.map(({ drawn }) => drawn)), unit: 'ms' },
  ]
}
