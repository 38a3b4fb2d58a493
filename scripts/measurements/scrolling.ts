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

/** A finger scrolls the open list from its first card to the last, which has that name. */
export async function scrollToEnd(app: App, lastCard: string): Promise<Figure[]> {
  await app.screen.locator('article').first().waitFor()
  await app.page.waitForLoadState('networkidle')
  const length = await app.screen.locator('.page-scroller').evaluate((list) => list.scrollHeight - list.clientHeight)

  // The screen moves without the script. Should the script fall too far behind, it scrolls into rows not yet drawn.
  const blanks = await app.screen.locator('.page-scroller').evaluateHandle((list) => {
    const seen = { count: 0 }
    const rows = list.getElementsByTagName('article')
    // On the window, so that it looks before the list has caught up with this scroll.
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
  // What had not been drawn was taken to be as tall as the other cards.
  for (let step = 0; step < 3; step++) await app.scroll().then(() => app.settled())
  await app.screen.getByRole('link', { name: lastCard }).last().waitFor()

  return [...frames, { label: 'with rows missing', value: (await blanks.jsonValue()).count, limit: 0 }]
}
