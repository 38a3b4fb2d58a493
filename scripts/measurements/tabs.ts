import type { App } from '../../tests/support/app'
import { median, slowDown, type Figure } from './measurement'

/** The simulated response time in milliseconds. */
const ANSWER_TIME = 700
const RUNS = 5

interface Tab {
  tab: string
  /** Selectors of what the first screen must show. */
  parts: string[]
  /** A quarter of the time from before the tabs kept their pages. */
  limit?: number
}

const TABS: Tab[] = [
  { tab: '首页', parts: ['[aria-label=焦点图] img', 'main button small', 'main article'], limit: 430 },
  { tab: '新房', parts: ['main article'], limit: 290 },
  { tab: '发现', parts: ['main article'], limit: 280 },
  { tab: '消息', parts: ['main [role=link]'] },
  { tab: '我的', parts: ['main nav button'] },
]

/** Taps a tab, and measures the time until its first screen is visible. */
function timeTab(app: App, { tab, parts }: Tab) {
  const button = app.screen.getByRole('navigation', { name: '主导航' }).getByLabel(tab, { exact: true })
  return button.evaluate(async (element: HTMLElement, selectors) => {
    const left = element.closest('.page')
    const start = performance.now()
    element.click()
    let page: Element | null
    do {
      await new Promise(requestAnimationFrame)
      page = document.querySelector('.page[data-shown=true]')
    } while (page === left || !selectors.every((selector) => page?.querySelector(selector)))
    // Wait for a new task, because it runs after this frame has been painted.
    await new Promise((resolve) => setTimeout(resolve))
    return performance.now() - start
  }, parts)
}

export async function returnToTabs(app: App): Promise<Figure[]> {
  await app.open('/', { as: 'member' })
  await app.settled()
  await app.fault({ path: '*', delay: ANSWER_TIME })
  await slowDown(app)
  const times: number[][] = TABS.map(() => [])
  // The first round opens the tabs for the first time.
  for (let round = 0; round <= RUNS; round++)
    for (const index of [1, 2, 3, 4, 0]) {
      const time = await timeTab(app, TABS[index]!)
      if (round) times[index]!.push(time)
      await app.settled()
    }
  return TABS.map(({ tab, limit }, index) => ({ label: tab, value: median(times[index]!), unit: 'ms', limit }))
}
