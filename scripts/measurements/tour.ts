import type { App } from '../../tests/support/app'
import { tour, type TourRow } from '../../tests/tour'
import { percentile, slowDown, type Figure } from './measurement'

/** The number of rows to open by default, because the whole tour takes half an hour. */
const SAMPLE = 40
/** The simulated response time in milliseconds. */
const ANSWER_TIME = 100
/** The number of slowest pages in the report. */
const NAMED = 3

/** Returns the rows under a path, or a number of rows spread over the whole tour. */
function rowsOf(choice: string) {
  if (choice.startsWith('/')) return tour.filter(({ address }) => address.startsWith(choice))
  const count = Math.min(Number(choice) || SAMPLE, tour.length)
  return Array.from({ length: count }, (_, place) => tour[Math.floor((place * tour.length) / count)]!)
}

/**
 * Runs in the page. Taps the opener or navigates to the address, and measures three times: `frame`, when the title bar
 * is visible, `shape`, when the page's code has loaded, and `filled`, when its data is shown.
 */
async function timeFrames({ row, opener }: { row: TourRow; opener?: Element }) {
  const left = document.querySelector('.page[data-shown=true]')
  const start = performance.now()
  // The event must be cancelable, so that the handler of a link can prevent the browser from leaving the app.
  if (opener) opener.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
  else {
    history.pushState(
      { depth: history.state.depth + 1, given: row.given },
      '',
      row.address.replace('{origin}', location.origin),
    )
    dispatchEvent(new PopStateEvent('popstate'))
  }

  const times: Partial<Record<'frame' | 'shape' | 'filled', number>> = {}
  while (!times.filled) {
    if ((await new Promise(requestAnimationFrame)) > start + 15_000) throw new Error(`"${row.shows}" never came`)
    const page = document.querySelector(`.page[data-shown=true][data-page=${row.route}]`)
    if (!page || page === left) continue
    const hasShape = page.querySelector('main :not([class*=van-pull-refresh])')
    const typed = [...page.querySelectorAll('input, textarea')].map((field) => (field as HTMLInputElement).value)
    const isFilled = [page.textContent, page.innerHTML, ...typed].some((text) => text.includes(row.shows))
    // Wait for a new task, because it runs after this frame has been painted.
    await new Promise((resolve) => setTimeout(resolve))
    const time = performance.now() - start
    times.frame ??= time
    if (hasShape || isFilled) times.shape ??= time
    if (isFilled) times.filled = time
  }
  return { frame: times.frame!, shape: times.shape!, filledAt: start + times.filled }
}

/** Runs in the page. Returns the layout shift since a time. */
function shiftSince(time: number) {
  const observer = new PerformanceObserver(() => {})
  observer.observe({ type: 'layout-shift', buffered: true })
  return observer.takeRecords().reduce((sum, shift) => sum + (shift.startTime > time ? shift.toJSON().value : 0), 0)
}

/** Restarts the app, and opens a row's page from the home page or with its taps. */
async function open(app: App, row: TourRow) {
  const { taps = [] } = row
  await app.reset()
  await app.open(taps.length ? row.address : '/', row)
  for (const name of taps.slice(0, -1)) await app.tap(name)
  await app.page.waitForLoadState('networkidle')
  await app.settled()
  const opener = taps.length ? (await app.named(taps.at(-1)!).elementHandle())! : undefined
  await app.fault({ path: '*', delay: ANSWER_TIME })
  await slowDown(app)

  const { frame, shape, filledAt } = await app.page.evaluate(timeFrames, { row, opener })
  await app.settled()
  return {
    name: [row.address, ...taps].join(' → '),
    frame,
    shape,
    shift: 1000 * (await app.page.evaluate(shiftSince, filledAt)),
  }
}

export async function openTour(app: App, choice: string): Promise<Figure[]> {
  const pages: Awaited<ReturnType<typeof open>>[] = []
  const failures: string[] = []
  for (const row of rowsOf(choice)) {
    await open(app, row).then(
      (page) => pages.push(page),
      (error: Error) => failures.push(`${row.address}: ${error.message.split('\n')[0]}`),
    )
  }

  function figure(key: 'frame' | 'shape' | 'shift', label: string, unit: string, limit?: number): Figure {
    const worst = pages.filter((page) => page[key]).sort((one, other) => other[key] - one[key])
    const details = worst.slice(0, NAMED).map((page) => `${page.name}: ${page[key].toFixed(1)} ${unit}`)
    return {
      label: `${label}, 95 in 100`,
      value: percentile(
        pages.map((page) => page[key]),
        95,
      ),
      unit,
      limit,
      details,
    }
  }

  return [
    { label: 'pages', value: pages.length },
    { label: 'not measured', value: failures.length, limit: 0, details: failures },
    figure('frame', 'first frame', 'ms', 100),
    figure('shape', 'first frame with its own shape', 'ms'),
    figure('shift', 'layout shift once it is filled', '‰', 0),
  ]
}
