import type { App } from '../../tests/support/app'
import { framesOf, scrollBy } from './frames'
import type { Figure } from './measurement'

const CARDS = 500

export async function scrollList(app: App): Promise<Figure[]> {
  const answer = await app.ask<{ title: string }[]>(`sale/list?p=${CARDS}`)
  await app.fault({ path: 'sale/list', body: { ...answer, meta: { current_page: 1, last_page: 1 } } })
  await app.open('/sale/list')
  return scrollToEnd(app, answer.data.at(-1)!.title)
}

/** Scrolls the open list from the first to the last card, whose name is `lastCard`. */
export async function scrollToEnd(app: App, lastCard: string): Promise<Figure[]> {
  await app.screen.locator('article').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  const length = await app.screen.locator('.page-scroller').evaluate((list) => list.scrollHeight - list.clientHeight)

  // Count scroll events with missing rows: the browser scrolls without waiting for the script that renders them.
  const blanks = await app.screen.locator('.page-scroller').evaluateHandle((list) => {
    const seen = { count: 0 }
    const rows = list.getElementsByTagName('article')
    // Listen on the window while capturing, to check before the list renders the rows for this scroll.
    addEventListener(
      'scroll',
      () => {
        const edge = Math.min(innerHeight, rows[0]!.closest('.long')!.getBoundingClientRect().bottom)
        if (rows[rows.length - 1]!.getBoundingClientRect().bottom < edge - 1) seen.count++
      },
      true,
    )
    return seen
  })

  const frames = await framesOf(app, scrollBy(length))
  // Scroll again, because the height of cards that had not been rendered was only estimated.
  for (let step = 0; step < 3; step++) await app.scroll().then(() => app.settled())
  await app.screen.getByRole('link', { name: lastCard }).last().waitFor()

  return [...frames, { label: 'with rows missing', value: (await blanks.jsonValue()).count, limit: 0 }]
}
